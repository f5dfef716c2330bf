import { Component, inject } from '@angular/core';
import { IonNote } from '@ionic/angular/ion-note';
import { StoredAccount } from '../../auth/stored-account';
import { Answer } from '../../lists/answer';
import { FailureNote } from '../../navigation/failure-note';
import { ServerReply } from '../../models/server-reply';
import { readable } from '../../navigation/messages';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageStack } from '../../navigation/page-stack';
import { WeChatAuthorisation } from '../../providers/session/wechat-authorisation';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';

const API_BIND_WECHAT = '/api/v1/system/bind/weixin';

/** The account's names and bindings, and the ways to bind this device and to change the password. */
@Component({
  selector: 'page-secure',
  imports: [PAGE_PARTS, FailureNote, IonNote],
  providers: [PageActions],
  templateUrl: './secure.html',
  styleUrl: './groups.scss',
})
export class SecurePage {
  private readonly stack = inject(PageStack);
  private readonly erp = inject(WorkflowProvider);
  private readonly myPeople = inject(MyPeople);
  private readonly actions = inject(PageActions);
  private readonly account = inject(StoredAccount);
  readonly weChat = inject(WeChatAuthorisation);

  username = '';
  readonly people = new Answer(() => this.myPeople.getPeopleInfo());
  /** "1": this device is the user's, "0": not yet. */
  bind_dev = '';

  constructor() {
    void this.account.text(AppState.KEY_USERNAME).then((username) => (this.username = username));
    void this.people.ask();
    void this.weChat.checkInstalled();
  }

  get peopleInfo() {
    return this.people.value;
  }

  async ionViewWillEnter() {
    this.bind_dev = await this.account.text(AppState.KEY_BIND_DEV);
  }

  async bindWechat() {
    const code = await this.weChat.authorise();
    if (code) await this.weChatBind(code);
  }

  /** The page shows the user's number: when that has not come yet, it is asked for again. */
  async goToSmsCheck() {
    if (!this.peopleInfo)
      await this.actions.once(
        () => this.people.ask(),
        () => undefined,
      );
    if (this.peopleInfo) {
      void this.stack.push('SmsCheckPage', { mobilephone: this.peopleInfo.mobilephone });
    } else if (!this.actions.busy) {
      this.actions.toast(this.people.failure);
    }
  }

  goToModifyPsw() {
    void this.stack.push('ModifyPswPage');
  }

  private async weChatBind(code: string) {
    const bind = () => this.erp.postCommonUrlInfo<ServerReply>(API_BIND_WECHAT, { code });
    const told = { done: '微信绑定成功', failed: readable, indicator: '绑定微信中' };
    if (await this.actions.send(bind, told)) await this.people.ask();
  }
}
