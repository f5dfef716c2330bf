import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { arrowUp, chevronDown } from 'ionicons/icons';
import { debounceTime } from 'rxjs';
import { AccountField } from '../../components/account-field/account-field';
import { RegisterForm } from '../../components/register-form/register-form';
import { SmsCodeField } from '../../components/sms-code/sms-code';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { TRANSLATIONS } from '../../components/translations';
import { Messages } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { Organisation, SessionProvider } from '../../providers/session/session-provider';
import { WeChatAuthorisation } from '../../providers/session/wechat-authorisation';
import { WeChatSignIn } from '../../providers/session/wechat-sign-in';
import { ForgottenPassword } from './forgotten-password';

addIcons({ 'arrow-up': arrowUp, 'chevron-down': chevronDown });

const { minLength, required } = Validators;

/** Where employees sign in, get a new password or register. Its slides change by its own buttons only. */
@Component({
  selector: 'page-login',
  imports: [
    PAGE_PARTS,
    AccountField,
    ForgottenPassword,
    NgTemplateOutlet,
    ReactiveFormsModule,
    RegisterForm,
    SmsCodeField,
    TranslatePipe,
  ],
  providers: [SmsCodes, TRANSLATIONS, WeChatSignIn],
  templateUrl: './login.html',
  styleUrls: ['../../components/account-field/account-form.scss', './login.scss'],
})
export class LoginPage {
  private readonly stack = inject(PageStack);
  private readonly session = inject(SessionProvider);
  private readonly messages = inject(Messages);
  private readonly translate = inject(TranslateService);
  private readonly codes = inject(SmsCodes);
  private readonly form = inject(NonNullableFormBuilder);
  private readonly forgotten = viewChild.required(ForgottenPassword);
  private readonly weChatSignIn = inject(WeChatSignIn);
  readonly weChat = inject(WeChatAuthorisation);

  slide: 'login' | 'password' | 'signup' | 'verification' = 'login';
  availOrgs: Organisation[] = [];
  readonly loginForm = this.form.group({
    username: ['', required],
    password: ['', [required, minLength(6)]],
    org: this.form.control<Organisation['ad_org_id']>('', required),
  });
  readonly verificationForm = this.form.group({ key: ['', required] });

  constructor() {
    this.loginForm.controls.username.valueChanges
      .pipe(debounceTime(1000), takeUntilDestroyed())
      .subscribe((username) => void this.findOrganisations(username));
    void this.weChat.checkInstalled();
  }

  private async findOrganisations(username: string) {
    const rows = await this.session.getOrg(username);
    const stale = username !== this.loginForm.controls.username.value;
    if (stale || !Array.isArray(rows)) return;
    this.availOrgs = rows;
    if (rows.length) this.loginForm.patchValue({ org: rows[0].ad_org_id });
  }

  /** The second call follows an SMS code. */
  async doSignIn(secondCall = false) {
    if (this.loginForm.invalid || this.messages.loading) return;
    try {
      const signedIn = this.session.signIn(this.loginForm.getRawValue(), secondCall);
      const reply = await this.messages.during(signedIn, this.translate.instant('LOGINING'));
      if (Number(reply.result) === 2) this.goToVerification();
      else await this.stack.setRoot('NavPage');
    } catch (failure) {
      void this.messages.toast(failure, 2000);
    }
  }

  async doSecondLogin() {
    const { key } = this.verificationForm.getRawValue();
    const { username } = this.loginForm.getRawValue();
    if (this.codes.accepts(key, username)) await this.doSignIn(true);
  }

  async weChatAuth() {
    const code = await this.weChat.authorise();
    if (code) await this.weChatSignIn.weChatLogin(code);
  }

  goToLogin() {
    this.slide = 'login';
  }

  goToPassword() {
    this.codes.userWithSms = null;
    this.forgotten().forgottenStep = 0;
    this.slide = 'password';
  }

  goToSignup() {
    this.codes.userWithSms = null;
    this.slide = 'signup';
  }

  private goToVerification() {
    this.codes.userWithSms = null;
    this.slide = 'verification';
  }
}
