import { Component, inject } from '@angular/core';
import { RegisterForm } from '../../components/register-form/register-form';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { TRANSLATIONS } from '../../components/translations';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { WeChatSignIn } from '../../providers/session/wechat-sign-in';

/** Registers the employee to whom a WeChat account belongs, and signs them in on this device. */
@Component({
  selector: 'page-regist',
  imports: [PAGE_PARTS, RegisterForm],
  providers: [PageActions, SmsCodes, TRANSLATIONS, WeChatSignIn],
  templateUrl: './regist.html',
  styleUrl: './regist.scss',
})
export class RegistPage {
  readonly weChat = inject(WeChatSignIn);

  unionid = '';
  /** Empty when the company knows nobody with this WeChat account. */
  username = '';

  constructor() {
    inject(PageActions).toastTime = 2000;
  }
}
