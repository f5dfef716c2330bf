import { Component, inject } from '@angular/core';
import { FlowArea, FlowToggle } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { LineFrame } from '../../../forms/line-frame';
import { Changes } from '../../../navigation/unsaved';
import { Code } from '../../../models/codes';
import { ServerReply } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_OUTPLANM_REVIEW = '/api/v1/delivery/commitOutPlan';

/** Passes a dispatch order or sends it back, and gives its new state. */
@Component({
  selector: 'page-out-plan-review',
  imports: [FlowArea, FlowChoice, FlowToggle, LineFrame],
  template: `
    <line-frame
      editable
      title="调度审核"
      (save)="doReview()"
      (leave)="page.leave({ operation: 'cancel' })"
    >
      <flow-choice label="审核结果" [options]="RESULTS" [(value)]="status" />
      <flow-area label="审核意见" required [(value)]="description" />
      <flow-toggle label="自动创建出库单" [(value)]="chk" />
    </line-frame>
  `,
  providers: [PageActions],
})
export class OutPlanReviewPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject(ModalPage);

  n_outplan_id: Code = '';
  ad_org_id: Code = '';

  readonly RESULTS = [
    { value: '2', text: '通过' },
    { value: '4', text: '否决' },
  ];
  status = '2';
  description = '';
  /** A slip is made at once. */
  chk = true;

  constructor() {
    this.page.changes = new Changes(() => [this.status, this.description, this.chk]);
    this.page.changes.start();
  }

  async doReview() {
    const { n_outplan_id: id, status, description: result, chk: deli, ad_org_id: adOrgId } = this;
    if (!result) return this.actions.alert('请输入审核意见！');
    if (result.length > 255) return this.actions.alert('审核信息过长！');
    const query = { id, status, result, deli, adOrgId };
    const reviewed = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_OUTPLANM_REVIEW, '', query),
      {
        done: '操作成功',
        creates: status === '2' && deli && `slip of order ${id}`,
        shownBy: ['OutPlanPage'],
      },
    );
    if (reviewed) await this.page.close({ operation: 'select', status });
  }
}
