import { Injectable, inject } from '@angular/core';
import { registerPlugin } from '@capacitor/core';
import type { CapacitorWechatPlugin } from '@capgo/capacitor-wechat';
import { PHONE_APP } from '../settings';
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
      async () => {
        if (this.phone.android) await plugin.initialize(PHONE_APP.weChat);
        return (await plugin.isInstalled()).installed;
      },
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
        async () => {
          const answer = await plugin.auth({ scope, state });
          // Any app on the phone can answer in WeChat's place, but doesn't know what was asked.
          if (answer.state !== state) throw new Error('微信的答复与请求不符');
          return answer.code;
        },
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
