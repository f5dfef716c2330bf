import { CUSTOM_ELEMENTS_SCHEMA, Component, inject } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-toggle.js';
import { StoredAccount } from '../../auth/stored-account';
import { Push } from '../../device/push';
import { ServerReply, ok } from '../../models/server-reply';
import { readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';

const API_RECEIVE_MSG = '/api/v1/system/receive/message';

defineCustomElement();

/** Switches push messages to the user on and off. */
@Component({
  selector: 'page-notify',
  imports: [PAGE_PARTS],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './notify.html',
  styleUrl: './groups.scss',
})
export class NotifyPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly account = inject(StoredAccount);
  private readonly push = inject(Push);
  private readonly state = inject(AppState);

  receive = false;
  /** What the server has accepted. */
  private accepted = false;
  private latest = Promise.resolve();

  constructor() {
    void this.account.get(AppState.KEY_JPUSH_RECEIVE).then((stored) => {
      this.receive = this.accepted = Number(stored) === 1;
    });
  }

  /** Changes go out one after the other; the switch then shows what came of the last one. */
  async modifyReceive(receive: boolean) {
    this.receive = receive;
    const change = (this.latest = this.latest.then(() => this.send(receive)));
    await change;
    if (change === this.latest) this.receive = this.accepted;
  }

  private async send(receive: boolean) {
    const value = receive ? 1 : 0;
    const { signIn } = this.account;
    try {
      const path = `${API_RECEIVE_MSG}?receive=${value}`;
      const reply = await this.erp.postCommonUrlInfo<ServerReply>(path);
      if (!ok(reply)) throw reply;
    } catch (failure) {
      console.warn('push messages:', readable(failure));
      if (signIn === this.account.signIn) this.erp.toastShow('设置失败');
      return;
    }
    this.accepted = receive;
    const kept = await this.account.keep(signIn, { [AppState.KEY_JPUSH_RECEIVE]: value });
    if (kept) await this.settingJpush(receive);
  }

  private async settingJpush(receive: boolean) {
    if (!this.state.get(AppState.PROP_ISNATIVE)) return;
    if (receive) void this.push.setAlias(await this.account.text(AppState.KEY_USERNAME));
    else void this.push.deleteAlias();
  }
}
