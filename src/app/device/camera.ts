import { Injectable, inject } from '@angular/core';
import { forgetPhotographs } from './files';
import { Phone } from './phone';

/** What to tell who gets no picture, by the phone's reason: nothing when they wanted none. */
export function pictureTrouble(reason: string) {
  if (/cancelled/.test(reason)) return '';
  const denied = /denied access/.test(reason);
  return denied ? '请在手机的设置中允许本应用使用相机和照片' : '照片无法读取，请重试';
}

/** Pictures from the phone's camera and photo library, each given by its device address. */
@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly phone = inject(Phone);

  /** Without it a page opens its file chooser. */
  readonly present = this.phone.installed;
  /** Once the photographs of earlier runs have gone, which no page can send any more. */
  private forgotten?: Promise<void>;

  /** Fails when the user takes none. */
  take(): Promise<string> {
    return this.phone.ask(
      'camera.take',
      [],
      async () => {
        await (this.forgotten ??= forgetPhotographs());
        return picture('Camera');
      },
      absent,
    );
  }

  /** Fails when the user chooses none. */
  async pick(): Promise<string> {
    const picked = await this.phone.ask('camera.pick', [], () => picture('Photos'), absent);
    // The library may add a query, under which no file is found.
    return picked.replace(/(.)\?[^?]*$/, '$1');
  }
}

/** The plugin's newer calls give the original: HEIC on iPhones, and of any size. */
async function picture(source: 'Camera' | 'Photos') {
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
  const { path } = await Camera.getPhoto({
    quality: 50,
    resultType: CameraResultType.Uri,
    source: CameraSource[source],
  });
  return path!;
}

function absent() {
  return Promise.reject(new Error('浏览器中无法使用相机'));
}
