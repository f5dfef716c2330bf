import { Component, OnInit, inject, input, output } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageActions } from '../../navigation/page-actions';
import {
  PASSWORD_RULE_TEXT,
  SessionProvider,
  fitsPasswordRule,
} from '../../providers/session/session-provider';
import { AccountField, NewPassword } from '../account-field/account-field';
import { SmsCodeField } from '../sms-code/sms-code';
import { SmsCodes } from '../sms-code/sms-codes';

/** Registers an employee: a password for their user name, confirmed by an SMS code. The page provides `SmsCodes` and `PageActions`. */
@Component({
  selector: 'register-form',
  imports: [AccountField, IonButton, NewPassword, ReactiveFormsModule, SmsCodeField, TranslatePipe],
  templateUrl: './register-form.html',
  styleUrl: '../account-field/account-form.scss',
})
export class RegisterForm implements OnInit {
  private readonly session = inject(SessionProvider);
  private readonly actions = inject(PageActions);
  private readonly codes = inject(SmsCodes);
  private readonly form = inject(NonNullableFormBuilder);

  /** The name that registers; without it the user types one. */
  readonly fixedUser = input<string>();
  readonly buttonLabel = input.required<string>();
  readonly registered = output();

  readonly registerForm = this.form.group({
    username: '',
    password: '',
    password2: '',
    key: '',
  });
  showPasswordError = false;
  showPassword2Error1 = false;
  showPassword2Error2 = false;

  ngOnInit() {
    this.registerForm.patchValue({ username: this.fixedUser() ?? '' });
  }

  get userError() {
    const { touched, value } = this.registerForm.controls.username;
    return touched && !value ? '*必须输入ERP用户名/手机号!' : '';
  }

  get passwordError() {
    return this.showPasswordError ? `*${PASSWORD_RULE_TEXT}` : '';
  }

  get password2Error() {
    if (this.showPassword2Error1) return '*2次输入的密码不一致！';
    return this.showPassword2Error2 ? `*${PASSWORD_RULE_TEXT}` : '';
  }

  /** No code is sent before the rest of the form is in order. */
  get incomplete() {
    const { password, password2 } = this.registerForm.getRawValue();
    return !password || !password2 || !!this.passwordError || !!this.password2Error;
  }

  blurPasswordInput() {
    const { password, password2 } = this.registerForm.controls;
    this.showPasswordError = !fitsPasswordRule(password.value);
    // A corrected password may be what the confirmation was waiting for.
    if (password2.touched) this.blurPasswordInput2();
  }

  blurPasswordInput2() {
    const { password, password2 } = this.registerForm.getRawValue();
    this.showPassword2Error1 = password !== password2;
    this.showPassword2Error2 = !this.showPassword2Error1 && !fitsPasswordRule(password2);
  }

  async doSignUp() {
    const { username, password, key } = this.registerForm.getRawValue();
    // The fields themselves say what they lack.
    this.registerForm.markAllAsTouched();
    this.blurPasswordInput();
    if (!username || this.incomplete) return;
    const sent = this.codes.userWithSms;
    if (sent && sent.name !== username) return this.actions.toast('注册用户名不匹配！');
    if (!(await this.codes.accepts(key, username))) return;
    const signUp = () => this.session.signUp({ username, password });
    const refused = (why: string) => this.actions.toast(why);
    if (await this.actions.once(signUp, refused, 'loading...')) this.registered.emit();
  }
}
