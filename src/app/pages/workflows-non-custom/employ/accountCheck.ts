import { Component, inject, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowButtons, FlowText } from '../../../forms/field-rows';
import { FlowActions } from '../../../forms/flow-actions';
import { isThere } from '../../../models/codes';
import { FieldRight } from '../../../models/flow';
import { ServerReply, ok } from '../../../models/server-reply';
import { TRY_AGAIN } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** What the new colleague signs in or writes with: `<account-check of="email" label="工作邮箱" …/>`. */
@Component({
  selector: 'account-check',
  imports: [FlowButtons, FlowText, IonButton],
  template: `
    <flow-text type="code" required [label]="label()" [right]="right()" [(value)]="value" />
    @if (right().edit) {
      <flow-buttons>
        @if (of() === 'email') {
          <ion-button size="small" fill="outline" (click)="yanZheng_Email_SERVER()"
            >验证工作邮箱</ion-button
          >
        } @else {
          <ion-button size="small" fill="outline" (click)="yanZheng_ERP_ACCOUNT()"
            >验证ERP账号</ion-button
          >
        }
      </flow-buttons>
    }
  `,
})
export class AccountCheck {
  private readonly erp = inject(WorkflowProvider);
  private readonly flowActions = inject(FlowActions);

  readonly of = input.required<'account' | 'email'>();
  readonly label = input.required<string>();
  readonly right = input.required<FieldRight>();
  readonly value = model<unknown>('');

  async yanZheng_ERP_ACCOUNT() {
    if (!this.value()) return this.flowActions.alert('请填写ERP账号');
    const reply = await this.ask('erpAccount', 'erp_account');
    if (!reply) return;
    this.flowActions.alert(
      Number(reply.result) === 0 ? `验证信息${reply.message ?? ''}` : '该账号可以使用',
    );
  }

  async yanZheng_Email_SERVER() {
    if (!this.value()) return this.flowActions.alert('请输入email');
    const reply = await this.ask('checkEmailByPeople', 'EMAIL');
    if (!reply) return;
    this.flowActions.alert(
      ok(reply) ? '邮箱服务器已存在该邮箱' : `邮箱不存在或后台出错,信息为：${reply.message ?? ''}`,
    );
  }

  /** An answer without a result has checked nothing. */
  private async ask(address: string, name: string) {
    const reply = await this.flowActions.once(
      () =>
        this.erp.getCommonUrlInfo<ServerReply | null>(
          `/api/v1/workflow/employee/check/${address}`,
          { [name]: String(this.value()) },
        ),
      () => this.flowActions.alert(TRY_AGAIN),
    );
    if (isThere(reply?.result)) return reply;
    if (reply !== undefined) this.flowActions.alert(reply?.message || TRY_AGAIN);
    return undefined;
  }
}
