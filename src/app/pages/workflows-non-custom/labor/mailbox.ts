import { Component, inject, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowButtons, FlowText } from '../../../forms/field-rows';
import { FlowActions } from '../../../forms/flow-actions';
import { FieldRight } from '../../../models/flow';
import { ServerReply, ok } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_LABOR_VALIDATEEMAIL = '/api/v1/workflow/leaveoffice/doEmail';

/** A leaving employee's mailbox, which is looked up and deleted on the mail server itself. */
@Component({
  selector: 'labor-mailbox',
  imports: [FlowButtons, FlowText, IonButton],
  template: `
    <flow-text label="邮箱信息" type="email" required [right]="right()" [(value)]="email" />
    @if (check().edit || remove().edit) {
      <flow-buttons>
        <ion-button fill="outline" [disabled]="!check().edit" (click)="doEmail('check')">
          验证邮箱
        </ion-button>
        <ion-button
          fill="outline"
          color="danger"
          [disabled]="!remove().edit"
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
  readonly right = input.required<FieldRight>();
  readonly check = input.required<FieldRight>();
  readonly remove = input.required<FieldRight>();
  /** The server's last answer was a good one. */
  readonly valid = model(false);

  async doEmail(op: 'check' | 'delete') {
    const query = { email: String(this.email() ?? ''), op };
    const reply = await this.flowActions.once(
      () => this.erp.getCommonUrlInfo<ServerReply>(API_LABOR_VALIDATEEMAIL, query),
      (failure) => this.flowActions.toast(failure),
    );
    if (!reply) return;
    this.valid.set(ok(reply));
    this.flowActions.alert(reply.message ?? '');
  }
}
