import { Injectable, inject } from '@angular/core';
import { Phone } from './phone';

/** Pictures from the phone's camera and photo library, each given by its device address. */
@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly phone = inject(Phone);

  /** Without it a page opens its file chooser. */
  readonly present = this.phone.installed;

  /** Fails when the user takes none. */
  take(): Promise<string> {
    return this.phone.ask(
      'camera.take',
      [],
      async () => {
        const { Camera } = await import('@capacitor/camera');
        return address(await Camera.takePhoto({ quality: 50 }));
      },
      absent,
    );
  }

  /** Fails when the user chooses none. */
  async pick(): Promise<string> {
    const picked = await this.phone.ask(
      'camera.pick',
      [],
      async () => {
        const { Camera } = await import('@capacitor/camera');
        const { results } = await Camera.chooseFromGallery({ quality: 50 });
        return address(results[0]);
      },
      absent,
    );
    // The library may add a query, under which no file is found.
    return picked.replace(/(.)\?[^?]*$/, '$1');
  }
}

function address(picture?: { uri?: string }) {
  if (!picture?.uri) throw new Error('没有选择图片');
  return picture.uri;
}

function absent() {
  return Promise.reject(new Error('浏览器中无法使用相机'));
}
