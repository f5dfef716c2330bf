import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

export interface DownloadOptions {
  /** Sent as the bearer token. */
  token?: string;
  /** The total is 0 while the server has not told it. */
  progress?: (loaded: number, total: number) => void;
}

/** What a download fails with; its message is English. */
export interface TransferFailure {
  code?: string;
  /** The status is there when the server has answered. */
  data?: { httpStatus?: number };
}

/** Older Android phones ask the user for leave to store files. */
export const STORAGE_DENIED = 'OS-PLUG-FLTR-0006';

/** Downloads into the device's files. */
@Injectable({ providedIn: 'root' })
export class FileTransfer {
  private readonly phone = inject(Phone);

  /** Without it a page shows the address in the viewer. */
  readonly present = this.phone.installed;

  /** Makes the target's folder and replaces the file. */
  download(url: string, target: string, { token, progress }: DownloadOptions = {}): Promise<void> {
    return this.phone.ask(
      'transfer.download',
      [url, target, { token, progress }],
      async () => {
        const { FileTransfer } = await import('@capacitor/file-transfer');
        const listener =
          progress &&
          (await FileTransfer.addListener('progress', (status) => {
            if (status.url !== url) return;
            progress(status.bytes, status.lengthComputable ? status.contentLength : 0);
          }));
        try {
          await FileTransfer.downloadFile({
            url,
            // iOS takes no address with characters outside ASCII.
            path: this.phone.ios ? encodeURI(target) : target,
            headers: token ? { Authorization: `Bearer ${token}` } : {},
            progress: !!progress,
          });
        } finally {
          await listener?.remove();
        }
      },
      () => Promise.reject(new Error('浏览器中无法下载到设备')),
    );
  }
}
