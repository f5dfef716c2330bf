import { Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { arrowUp } from 'ionicons/icons';
import { SmsCodeField } from '../../components/sms-code/sms-code';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { TRANSLATIONS } from '../../components/translations';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { WayOut } from '../../navigation/way-out';
import { WeChatSignIn } from '../../providers/session/wechat-sign-in';

addIcons({ 'arrow-up': arrowUp });

/** Lets a WeChat user in on a device that is not theirs, once they have typed the code sent to their phone. */
@Component({
  selector: 'page-login2',
  imports: [PAGE_PARTS, ReactiveFormsModule, SmsCodeField, TranslatePipe],
  providers: [SmsCodes, TRANSLATIONS, WeChatSignIn],
  templateUrl: './login2.html',
  styleUrls: ['../../components/account-field/account-form.scss', '../login/login.scss'],
})
export class Login2Page {
  private readonly stack = inject(PageStack);
  private readonly codes = inject(SmsCodes);
  readonly weChat = inject(WeChatSignIn);

  unionid = '';
  username = '';
  readonly verificationForm = inject(NonNullableFormBuilder).group({ key: '' });

  constructor() {
    inject(WayOut).take = () => this.goToLogin();
  }

  async doSecondLogin() {
    const { key } = this.verificationForm.getRawValue();
    if (!(await this.codes.accepts(key, this.username))) return;
    await this.weChat.weChatLogin(this.unionid, true);
  }

  goToLogin() {
    void this.stack.setRoot('LoginPage');
  }
}
