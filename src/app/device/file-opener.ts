import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import { Phone } from './phone';

/** What the phone project's own plugin "PackageSignature" offers. */
interface PackageSignaturePlugin {
  /** Compares the signing certificates of a package file and of this app. */
  compare(options: { path: string }): Promise<{ same: boolean }>;
}

const signature = registerPlugin<PackageSignaturePlugin>('PackageSignature');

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
        await FileOpener.open({ filePath: address, contentType: type });
      },
      () => Promise.reject(new Error('浏览器中无法打开设备文件')),
    );
  }

  /** The package at that address comes from whoever signed this app. */
  sameSigner(address: string): Promise<boolean> {
    return this.phone.ask(
      'opener.sameSigner',
      [address],
      async () => (await signature.compare({ path: address })).same,
      () => false,
    );
  }
}
