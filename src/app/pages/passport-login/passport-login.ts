import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { addIcons } from 'ionicons';
import { closeCircle } from 'ionicons/icons';
import { StoredAccount } from '../../auth/stored-account';
import { AccountField } from '../../components/account-field/account-field';
import { Messages } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { md5 } from '../../providers/session/digests';
import { SessionProvider } from '../../providers/session/session-provider';
import { AppState } from '../../state';

addIcons({ 'close-circle': closeCircle });

/** Where users of the host apps sign in again once their single sign-on has ended. */
@Component({
  selector: 'page-passport-login',
  imports: [PAGE_PARTS, AccountField, FormsModule],
  templateUrl: './passport-login.html',
  styleUrls: [
    '../../components/account-field/account-form.scss',
    '../login/login.scss',
    './passport-login.scss',
  ],
})
export class PassportLoginPage {
  private readonly stack = inject(PageStack);
  private readonly session = inject(SessionProvider);
  private readonly messages = inject(Messages);
  private readonly account = inject(StoredAccount);

  readonly login = { username: '', password: '' };

  clearInput(name: 'username' | 'password') {
    this.login[name] = '';
  }

  async onLogin() {
    if (this.messages.loading) return;
    this.account.forgetHosted();
    const { username, password } = this.login;
    if (username && password) await this.doLogin(username, md5(password));
    else this.refuse('用户名/密码不能为空');
  }

  private async doLogin(username: string, digest: string) {
    try {
      await this.messages.during(this.session.oauth2Login(username, digest), '登录中...');
    } catch (failure) {
      return this.refuse(failure);
    }
    await this.stack.setRoot(AppState.miniApp?.firstPage ?? 'WorkflowListPage');
  }

  private refuse(reason: unknown) {
    void this.messages.toast(reason, 3000, 'top');
  }
}
