import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import type { CapacitorWechatPlugin } from '@capgo/capacitor-wechat';
import { Phone } from './phone';

const plugin = registerPlugin<CapacitorWechatPlugin>('CapacitorWechat');

/** The WeChat client beside the installed app. A browser reaches none: both requests fail at once. */
@Injectable({ providedIn: 'root' })
export class WeChat {
  private readonly phone = inject(Phone);
  /** The user is there to say who they are, or on the way back. */
  asked = false;

  installed(): Promise<boolean> {
    return this.phone.ask(
      'wechat.installed',
      [],
      async () => (await plugin.isInstalled()).installed,
      unreachable,
    );
  }

  /** Gives the authorisation code; fails with WeChat's reason, as when the user declines. */
  async authorise(scope: string, state: string): Promise<string> {
    this.asked = true;
    try {
      return await this.phone.ask(
        'wechat.authorise',
        [scope, state],
        async () => (await plugin.auth({ scope, state })).code,
        unreachable,
      );
    } finally {
      this.asked = false;
    }
  }
}

function unreachable() {
  return Promise.reject(new Error('浏览器中无法使用微信'));
}
