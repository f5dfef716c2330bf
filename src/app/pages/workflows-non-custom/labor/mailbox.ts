import { Component, inject, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowButtons, FlowText } from '../../../forms/field-rows';
import { FlowActions } from '../../../forms/flow-actions';
import { FieldRight } from '../../../models/flow';
import { ServerReply, anyResult } from '../../../models/server-reply';
import { TRY_AGAIN } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_LABOR_VALIDATEEMAIL = '/api/v1/workflow/leaveoffice/doEmail';

export type MailboxRights = Record<'address' | 'check' | 'remove', FieldRight>;

/** A leaving employee's mailbox, which is looked up and deleted on the mail server itself. */
@Component({
  selector: 'labor-mailbox',
  imports: [FlowButtons, FlowText, IonButton],
  template: `
    @let may = rights();
    <flow-text label="邮箱信息" type="email" required [right]="may.address" [(value)]="email" />
    @if (may.check.edit || may.remove.edit) {
      <flow-buttons>
        <ion-button
          size="small"
          fill="outline"
          [disabled]="!may.check.edit"
          (click)="doEmail('check')"
        >
          验证邮箱
        </ion-button>
        <ion-button
          size="small"
          fill="outline"
          color="danger"
          [disabled]="!may.remove.edit"
          (click)="doEmail('delete')"
        >
          删除邮箱
        </ion-button>
      </flow-buttons>
    }
  `,
})
export class Mailbox {
  private readonly erp = inject(WorkflowProvider);
  private readonly flowActions = inject(FlowActions);

  readonly email = model<unknown>('');
  readonly rights = input.required<MailboxRights>();
  /** The server's last answer was a good one. */
  readonly valid = model(false);

  async doEmail(op: 'check' | 'delete') {
    const query = { email: String(this.email() ?? ''), op };
    const reply = await this.flowActions.once(
      () => this.erp.getCommonUrlInfo<ServerReply | null>(API_LABOR_VALIDATEEMAIL, query),
      (failure) => this.flowActions.toast(failure),
    );
    if (reply === undefined) return;
    const done = anyResult(reply ?? {});
    this.valid.set(done);
    this.flowActions.alert(reply?.message || (done ? '操作成功' : TRY_AGAIN));
  }
}
