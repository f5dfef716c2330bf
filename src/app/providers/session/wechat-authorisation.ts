import { Injectable, inject } from '@angular/core';
import { Platform } from '../../device/platform';
import { WeChat } from '../../device/wechat';
import { Messages, readable } from '../../navigation/messages';
import { AppState } from '../../state';

/** Has WeChat say who the user is: for signing in with it and for binding it to an account. */
@Injectable({ providedIn: 'root' })
export class WeChatAuthorisation {
  private readonly weChat = inject(WeChat);
  private readonly messages = inject(Messages);
  private readonly state = inject(AppState);

  private isInstalled = false;
  /** An Android user without WeChat gets the button too, and hears what is missing. */
  weixinBtnShow = false;

  constructor() {
    // Who was told to install it comes back with it.
    inject(Platform).onResume(() => void this.checkInstalled());
  }

  async checkInstalled() {
    const android = !!this.state.get(AppState.PROP_ISANDROID);
    if (!android && !this.state.get(AppState.PROP_ISIOS)) return;
    try {
      this.isInstalled = await this.weChat.installed();
      this.weixinBtnShow = this.isInstalled || android;
    } catch (failure) {
      console.log('WeChat:', readable(failure));
    }
  }

  /** Gives the authorisation code, or nothing once a toast has told the user why there is none. */
  async authorise(toastTime?: number): Promise<string | undefined> {
    if (this.messages.loading) return undefined;
    if (!this.isInstalled) {
      void this.messages.toast('请去下载微信后再登录。', toastTime);
      return undefined;
    }
    const handedOver = await this.messages.showLoading('跳转微信登录中...');
    const answer = this.weChat.authorise('snsapi_userinfo', `_${Date.now()}`);
    handedOver();
    try {
      return await answer;
    } catch (failure) {
      void this.messages.toast(`请求CODE Failed: ${readable(failure)}`, toastTime);
      return undefined;
    }
  }
}
