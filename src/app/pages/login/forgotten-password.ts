import { Component, inject, output } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountField } from '../../components/account-field/account-field';
import { SmsCodeField } from '../../components/sms-code/sms-code';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { Messages } from '../../navigation/messages';
import { SessionProvider } from '../../providers/session/session-provider';

/** Proves with an SMS code who has forgotten the password, then takes a new one. */
@Component({
  selector: 'forgotten-password',
  imports: [AccountField, IonButton, ReactiveFormsModule, SmsCodeField, TranslatePipe],
  templateUrl: './forgotten-password.html',
  styleUrl: '../../components/account-field/account-form.scss',
})
export class ForgottenPassword {
  private readonly session = inject(SessionProvider);
  private readonly messages = inject(Messages);
  private readonly codes = inject(SmsCodes);
  private readonly form = inject(NonNullableFormBuilder);

  readonly changed = output();

  readonly forgottenForm = this.form.group({
    username: '',
    password: '',
    password2: '',
    key: '',
  });
  /** 0 asks for the code, 1 for the new password. */
  forgottenStep = 0;

  submit() {
    if (this.forgottenStep === 0) this.gotoResetPwd();
    else void this.resetPwd();
  }

  private gotoResetPwd() {
    const { username, key } = this.forgottenForm.getRawValue();
    if (!this.codes.userWithSms) this.refuse('短信验证码未发送');
    else if (!this.codes.fits(key, username)) this.refuse('短信验证码不正确');
    else this.forgottenStep = 1;
  }

  private async resetPwd() {
    const { username, password, password2 } = this.forgottenForm.getRawValue();
    if (this.messages.loading) return;
    if (password !== password2) return this.refuse('2次输入的密码不一致！');
    if (!this.session.checkPassword(password)) return;
    try {
      const reset = this.session.resetPassword({ username, password });
      const reply = await this.messages.during(reset, 'loading...');
      if (reply?.result) this.changed.emit();
      else this.refuse(reply);
    } catch (failure) {
      this.refuse(failure);
    }
  }

  private refuse(reason: unknown) {
    void this.messages.toast(reason, 2000);
  }
}
