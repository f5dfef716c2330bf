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
import { Answer } from '../../lists/answer';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { WayOut } from '../../navigation/way-out';
import { Organisation, SessionProvider } from '../../providers/session/session-provider';
import { WeChatAuthorisation } from '../../providers/session/wechat-authorisation';
import { WeChatSignIn } from '../../providers/session/wechat-sign-in';
import { ForgottenPassword } from './forgotten-password';

addIcons({ 'arrow-up': arrowUp, 'chevron-down': chevronDown });

const { minLength, required } = Validators;

type Slide = 'login' | 'password' | 'signup' | 'verification';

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
  providers: [PageActions, SmsCodes, TRANSLATIONS, WeChatSignIn],
  templateUrl: './login.html',
  styleUrls: ['../../components/account-field/account-form.scss', './login.scss'],
})
export class LoginPage {
  private readonly stack = inject(PageStack);
  private readonly wayOut = inject(WayOut);
  private readonly session = inject(SessionProvider);
  private readonly actions = inject(PageActions);
  private readonly translate = inject(TranslateService);
  private readonly codes = inject(SmsCodes);
  private readonly form = inject(NonNullableFormBuilder);
  private readonly forgotten = viewChild.required(ForgottenPassword);
  private readonly weChatSignIn = inject(WeChatSignIn);
  readonly weChat = inject(WeChatAuthorisation);

  slide: Slide = 'login';
  /** The companies of the user whose name was typed. */
  readonly organisations = new Answer(() => this.session.getOrg(this.username));
  private organisationsOf?: string;
  private search?: Promise<void>;
  readonly loginForm = this.form.group({
    username: ['', required],
    password: ['', [required, minLength(6)]],
    org: this.form.control<Organisation['ad_org_id']>('', required),
  });
  readonly verificationForm = this.form.group({ key: '' });

  constructor() {
    this.actions.toastTime = 2000;
    this.loginForm.controls.username.valueChanges
      .pipe(debounceTime(1000), takeUntilDestroyed())
      .subscribe(() => void this.findOrganisations());
    void this.weChat.checkInstalled();
  }

  get username() {
    return this.loginForm.controls.username.value;
  }

  get availOrgs() {
    return this.organisations.value ?? [];
  }

  /** Asks again after a failure. */
  findOrganisations() {
    if (this.organisationsOf !== this.username) {
      this.organisationsOf = this.username;
      this.search = this.takeOrganisations(this.username);
    }
    return this.search;
  }

  private async takeOrganisations(username: string) {
    const answered = await this.organisations.ask();
    if (answered && this.availOrgs.length) {
      this.loginForm.patchValue({ org: this.availOrgs[0].ad_org_id });
    } else if (!answered && this.organisationsOf === username) {
      this.organisationsOf = undefined;
    }
  }

  /** The second call follows an SMS code. */
  async doSignIn(secondCall = false) {
    const { username, password } = this.loginForm.controls;
    if (username.invalid || password.invalid) return;
    await this.actions.once(
      () => this.signIn(secondCall),
      (why) => this.actions.toast(why),
      this.translate.instant('LOGINING'),
    );
  }

  private async signIn(secondCall: boolean) {
    // Who types fast is here before the companies are.
    await this.findOrganisations();
    if (this.loginForm.invalid) {
      throw new Error(this.organisations.failure || '没有找到该用户，请核对用户名');
    }
    const reply = await this.session.signIn(this.loginForm.getRawValue(), secondCall);
    if (Number(reply.result) === 2) this.goToVerification();
    else await this.stack.setRoot('NavPage');
  }

  async doSecondLogin() {
    const { key } = this.verificationForm.getRawValue();
    if (await this.codes.accepts(key, this.username)) await this.doSignIn(true);
  }

  async weChatAuth() {
    if (this.weChatSignIn.running) return;
    const code = await this.weChat.authorise(this.actions.toastTime);
    if (code) await this.weChatSignIn.weChatLogin(code);
  }

  goToLogin() {
    this.slide = 'login';
    this.wayOut.take = undefined;
  }

  /** The empty sign-in slide alone would look as if nothing had been done. */
  succeeded(message: string) {
    this.actions.toast(message);
    this.goToLogin();
  }

  goToPassword() {
    this.forgotten().forgottenStep = 0;
    this.goTo('password');
  }

  goToSignup() {
    this.goTo('signup');
  }

  private goToVerification() {
    this.goTo('verification');
  }

  /** Each of the other slides asks for a code of its own, and the back key leads back from it. */
  private goTo(slide: Slide) {
    this.codes.userWithSms = null;
    this.slide = slide;
    this.wayOut.take = () => this.goToLogin();
  }
}
