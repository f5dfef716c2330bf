import { DestroyRef, Injectable, inject } from '@angular/core';
import { ok } from '../../models/server-reply';
import { Messages } from '../../navigation/messages';
import { PageStack } from '../../navigation/page-stack';
import { SessionProvider } from './session-provider';

/** Signs in with WeChat and opens the page that the server's answer calls for. Each page provides its own. */
@Injectable()
export class WeChatSignIn {
  private readonly session = inject(SessionProvider);
  private readonly stack = inject(PageStack);
  private readonly messages = inject(Messages);
  private readonly page = inject(DestroyRef);

  running = false;

  /**
   * Takes the WeChat client's code; on the second call, once an SMS code has proved the user, the union id.
   * `regist` also makes this device the user's own.
   */
  async weChatLogin(code: string, secondCall = false, regist = false) {
    if (this.running) return;
    this.running = true;
    try {
      const reply = await this.session.weChatSignIn(code, secondCall, regist);
      if (ok(reply)) await this.stack.setRoot('NavPage');
      else if (Number(reply.result) === 2) await this.stack.setRoot('Login2Page', reply);
      else if (secondCall) this.refuse(reply);
      else await this.stack.push('RegistPage', reply);
    } catch (failure) {
      this.refuse(failure);
    } finally {
      this.running = false;
    }
  }

  private refuse(reason: unknown) {
    if (!this.page.destroyed) void this.messages.toast(reason, 2000);
  }
}
