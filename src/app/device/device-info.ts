import { Injectable, inject } from '@angular/core';
import { SETTINGS } from '../settings';
import { Phone } from './phone';

/** Who this device is and which version of the app it runs. */
@Injectable({ providedIn: 'root' })
export class DeviceInfo {
  private readonly phone = inject(Phone);

  id(): Promise<string> {
    return this.phone.ask(
      'device.id',
      [],
      async () => (await (await import('@capacitor/device')).Device.getId()).identifier,
      () => SETTINGS.browserDeviceId,
    );
  }

  /** Fails outside the installed app. */
  appVersion(): Promise<string> {
    return this.phone.ask(
      'device.appVersion',
      [],
      async () => (await (await import('@capacitor/app')).App.getInfo()).version,
      () => Promise.reject(new Error('浏览器中没有应用版本')),
    );
  }
}
