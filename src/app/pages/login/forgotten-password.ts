import { Component, inject, output } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountField, NewPassword } from '../../components/account-field/account-field';
import { SmsCodeField } from '../../components/sms-code/sms-code';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { PageActions } from '../../navigation/page-actions';
import { SessionProvider } from '../../providers/session/session-provider';

/** Proves with an SMS code who has forgotten the password, then takes a new one. The page provides `SmsCodes` and `PageActions`. */
@Component({
  selector: 'forgotten-password',
  imports: [AccountField, IonButton, NewPassword, ReactiveFormsModule, SmsCodeField, TranslatePipe],
  templateUrl: './forgotten-password.html',
  styleUrl: '../../components/account-field/account-form.scss',
})
export class ForgottenPassword {
  private readonly session = inject(SessionProvider);
  private readonly actions = inject(PageActions);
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
    if (this.forgottenStep === 0) void this.gotoResetPwd();
    else void this.resetPwd();
  }

  private async gotoResetPwd() {
    await this.codes.answered();
    const { username, key } = this.forgottenForm.getRawValue();
    if (!this.codes.userWithSms) this.actions.toast('短信验证码未发送');
    else if (!this.codes.fits(key, username)) this.actions.toast('短信验证码不正确');
    else this.forgottenStep = 1;
  }

  private async resetPwd() {
    const { username, password, password2 } = this.forgottenForm.getRawValue();
    if (password !== password2) return this.actions.toast('2次输入的密码不一致！');
    if (!this.session.checkPassword(password)) return;
    const reset = () => this.session.resetPassword({ username, password });
    const refused = (why: string) => this.actions.toast(why);
    if (await this.actions.once(reset, refused, 'loading...')) this.changed.emit();
  }
}
