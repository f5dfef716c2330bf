import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** Hands files to the phone's applications. */
@Injectable({ providedIn: 'root' })
export class FileOpener {
  private readonly phone = inject(Phone);

  /** Fails when no application takes the type. */
  open(address: string, type: string): Promise<void> {
    return this.phone.ask(
      'opener.open',
      [address, type],
      async () => {
        const { FileOpener } = await import('@capacitor-community/file-opener');
        await FileOpener.open({ filePath: address, contentType: type }).catch((failure) => {
          console.warn('opener', failure);
          throw new Error('手机上没有能打开这种文件的应用');
        });
      },
      () => Promise.reject(new Error('浏览器中无法打开设备文件')),
    );
  }
}
