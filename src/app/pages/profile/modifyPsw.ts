import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { StoredAccount } from '../../auth/stored-account';
import { AccountField, NewPassword } from '../../components/account-field/account-field';
import { Messages } from '../../navigation/messages';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { md5 } from '../../providers/session/digests';
import { SessionProvider } from '../../providers/session/session-provider';
import { AppState } from '../../state';

/** Takes a new sign-in password from a user who knows the old one. */
@Component({
  selector: 'page-modify-psw',
  imports: [PAGE_PARTS, AccountField, FormsModule, NewPassword],
  providers: [PageActions],
  templateUrl: './modifyPsw.html',
  styleUrls: ['../../components/account-field/account-form.scss', './form.scss'],
})
export class ModifyPswPage {
  private readonly session = inject(SessionProvider);
  private readonly actions = inject(PageActions);
  private readonly messages = inject(Messages);
  private readonly account = inject(StoredAccount);

  username = '';
  private password_md5 = '';
  oldpassword = '';
  newpassword1 = '';
  newpassword2 = '';

  constructor() {
    void this.account.text(AppState.KEY_USERNAME).then((username) => (this.username = username));
    void this.account.text(AppState.KEY_PASSWORD).then((digest) => (this.password_md5 = digest));
  }

  async modifyPsw() {
    const mistake = this.findMistake();
    if (mistake) return this.presentToast(mistake);
    const password = this.newpassword1;
    if (!this.session.checkPassword(password)) return;
    await this.actions.once(
      () => this.change(password),
      (why) => this.presentToast(why),
    );
  }

  private async change(password: string) {
    const { signIn } = this.account;
    await this.session.resetPassword({ username: this.username, password });
    this.presentToast('密码修改成功');
    void this.account.keep(signIn, { [AppState.KEY_PASSWORD]: md5(password) });
    await this.actions.leave();
  }

  private findMistake() {
    if (!this.oldpassword) return '请输入旧密码！';
    if (!this.newpassword1) return '请输入新密码！';
    if (!this.newpassword2) return '请输入新密码确认！';
    if (md5(this.oldpassword) !== this.password_md5) return '旧密码不正确！';
    return this.newpassword1 === this.newpassword2 ? '' : '2次输入的密码不一致！';
  }

  private presentToast(message: unknown) {
    void this.messages.toast(message, 2000);
  }
}
