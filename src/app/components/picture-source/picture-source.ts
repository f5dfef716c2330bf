import { Component, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { Camera, pictureTrouble } from '../../device/camera';
import { Messages, readable } from '../../navigation/messages';

/** Gets one picture or file from the phone's camera or photo library, or from a browser's file chooser. */
@Component({
  selector: 'picture-source',
  template: '<input #chooser type="file" hidden (change)="processWebImage()" />',
})
export class PictureSource {
  private readonly camera = inject(Camera);
  private readonly messages = inject(Messages);
  private readonly chooser = viewChild.required<ElementRef<HTMLInputElement>>('chooser');

  /** The phone offers its files beside its pictures. */
  readonly anyFile = input(false);
  /** The chosen file, or the photo's device address. */
  readonly chosen = output<File | string>();

  private asking = false;

  getPicture() {
    const openChooser = () => this.chooser().nativeElement.click();
    if (!this.camera.present) {
      openChooser();
      return;
    }
    if (this.asking) return;
    this.asking = true;
    const choices = [
      { text: '拍照', choose: () => void this.processPhoto(this.camera.take()) },
      { text: '从手机相册选择', choose: () => void this.processPhoto(this.camera.pick()) },
      ...(this.anyFile() ? [{ text: '选择文件上传', choose: openChooser }] : []),
      { text: '取消' },
    ];
    void this.messages.choose(choices).finally(() => (this.asking = false));
  }

  processWebImage() {
    const input = this.chooser().nativeElement;
    const file = input.files?.[0];
    // Lets the same file be chosen again.
    input.value = '';
    if (file) this.chosen.emit(file);
  }

  private async processPhoto(photo: Promise<string>) {
    try {
      this.chosen.emit(await photo);
    } catch (failure) {
      const reason = readable(failure);
      console.log('no photo:', reason);
      const trouble = pictureTrouble(reason);
      if (trouble) void this.messages.toast(trouble, 3000);
    }
  }
}
