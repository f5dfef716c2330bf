import { Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { StoredAccount } from '../../auth/stored-account';
import { SmsCodeField } from '../../components/sms-code/sms-code';
import { SmsCodes } from '../../components/sms-code/sms-codes';
import { TRANSLATIONS } from '../../components/translations';
import { ServerReply, ok } from '../../models/server-reply';
import { Messages } from '../../navigation/messages';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { SessionProvider } from '../../providers/session/session-provider';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';

const API_BIND_EQUIPMENT = '/api/v1/system/bind/equipment';

/** Makes this device the user's own, once they have typed the code sent to their phone. */
@Component({
  selector: 'page-sms-check',
  imports: [PAGE_PARTS, ReactiveFormsModule, SmsCodeField],
  providers: [PageActions, SmsCodes, TRANSLATIONS],
  templateUrl: './smsCheck.html',
  styleUrls: ['../../components/account-field/account-form.scss', './form.scss', './smsCheck.scss'],
})
export class SmsCheckPage {
  private readonly codes = inject(SmsCodes);
  private readonly erp = inject(WorkflowProvider);
  private readonly session = inject(SessionProvider);
  private readonly actions = inject(PageActions);
  private readonly messages = inject(Messages);
  private readonly account = inject(StoredAccount);

  mobilephone = '';
  username = '';
  readonly verificationForm = inject(NonNullableFormBuilder).group({ key: '' });

  constructor() {
    void this.account.text(AppState.KEY_USERNAME).then((username) => (this.username = username));
  }

  async bindDev() {
    const { key } = this.verificationForm.getRawValue();
    if (!(await this.codes.accepts(key, this.username))) return;
    const { uuid } = this.session;
    if (!uuid) return this.presentToast('设备识别码获取失败，无法绑定该设备！');
    await this.actions.once(
      () => this.bind(uuid),
      (why) => this.presentToast(why),
    );
  }

  private async bind(uuid: string) {
    const { signIn } = this.account;
    const path = `${API_BIND_EQUIPMENT}?imei=${encodeURIComponent(uuid)}`;
    const reply = await this.erp.postCommonUrlInfo<ServerReply>(path);
    if (!ok(reply)) return this.presentToast('设备绑定失败');
    if (!(await this.account.keep(signIn, { [AppState.KEY_BIND_DEV]: 1 }))) return;
    void this.session.refreshKey();
    this.actions.alert('设备绑定成功');
    await this.actions.leave();
  }

  private presentToast(message: unknown) {
    void this.messages.toast(message, 2000);
  }
}
