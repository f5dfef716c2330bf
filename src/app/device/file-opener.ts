import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { Phone } from './phone';

/** The app's own, on Android. */
interface PackageSignerPlugin {
  isOurs(options: { address: string }): Promise<{ ours: boolean }>;
}

const packageSigner = registerPlugin<PackageSignerPlugin>('PackageSigner');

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

  /** Whether who has signed this app has also signed an Android package. */
  isOurs(address: string): Promise<boolean> {
    return this.phone.ask(
      'opener.isOurs',
      [address],
      async () => (await packageSigner.isOurs({ address })).ours,
      () => true,
    );
  }
}
