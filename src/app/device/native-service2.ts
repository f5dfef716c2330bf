import { Injectable, inject } from '@angular/core';
import { Camera } from './camera';
import { FileTransfer } from './file-transfer';
import { Files } from './files';

/** Pictures and the app's own files, as pages ask for them. */
@Injectable({ providedIn: 'root' })
export class NativeService2 {
  private readonly camera = inject(Camera);
  private readonly files = inject(Files);
  private readonly transfer = inject(FileTransfer);

  /** Names come from servers and never lead out of the folder. */
  getFileLocalUrl(folderName: string, fileName: string) {
    return `${this.files.folder}${asName(folderName)}/${asName(fileName)}`;
  }

  /** Replaces the file of that name. */
  async copyFile(filepath: string, newFileName: string, newFileFolderName: string) {
    // The photo library adds a query to its addresses.
    const source = filepath.replace(/\?[^?/]*$/, '');
    const target = this.getFileLocalUrl(newFileFolderName, newFileName);
    if (source === target) return true;
    if (await this.files.exists(target)) await this.files.remove(target);
    await this.files.copy(source, target);
    return true;
  }

  /** Gives the picture's address; fails when there is none. */
  cameraOrChoosePhoto(isCamera: boolean) {
    return isCamera ? this.camera.take() : this.camera.pick();
  }

  /** Gives the new file's address. */
  async downloadFiles(fileUrl: string, fileFolderName: string, fileName: string) {
    if (!fileUrl.startsWith('http')) throw new Error('not a true url');
    const target = this.getFileLocalUrl(fileFolderName, fileName);
    await this.transfer.download(encodeURI(fileUrl), target);
    return target;
  }
}

/** One part of a file address: 255 bytes at most, of which a Chinese letter takes three. */
function asName(text: string) {
  const short = text.replace(/^(.{60}).*(.{20})$/su, '$1$2');
  // Android's downloads read a plus sign as a blank.
  return short.replace(/[/\\?#%+]/g, '_').replace(/^\.*$/, '_');
}
