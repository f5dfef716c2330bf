import { Component, OnInit, inject } from '@angular/core';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Code, nameOf } from '../../../models/codes';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface OpportunityInfo {
  entity?: {
    /** The customer's name. */
    c_bpartner_id?: string;
    funnel_name?: string;
    description?: string;
    /** First and last day of the service. */
    ksrq?: string;
    jsrq?: string;
    order_closed?: string;
    win_rate?: Code;
    status?: Code;
    type?: Code;
    funnel_no?: string;
    note?: string;
  };
  rate?: object[];
  status?: object[];
  funnel?: { department?: string; service_type?: string; cv?: Code; ncv?: Code }[];
  /** Who looks after it. */
  mc?: string;
}

const TYPES: Record<Code, string> = { 1: '新建', 2: '续签' };

type Value = (info: OpportunityInfo) => unknown;

const ROWS: [label: string, value: Value][] = [
  ['客户名称', ({ entity }) => entity?.c_bpartner_id],
  ['销售机会名称', ({ entity }) => entity?.funnel_name],
  ['销售机会描述', ({ entity }) => entity?.description],
  ['服务期始', ({ entity }) => entity?.ksrq],
  ['/', ({ entity }) => entity?.jsrq],
  ['关闭月份', ({ entity }) => entity?.order_closed],
  ['成功率', ({ entity, rate }) => nameOf(entity?.win_rate, rate, 'value', 'name')],
  ['状态', ({ entity, status }) => nameOf(entity?.status, status, 'value', 'name')],
  ['销售机会类型', ({ entity }) => TYPES[entity?.type ?? ''] ?? entity?.type],
  ['所属事业部', ({ funnel }) => funnel?.[0]?.department],
  ['业务种类', ({ funnel }) => funnel?.[0]?.service_type],
  ['销售机会金额', ({ funnel }) => funnel?.[0]?.cv],
  ['销售机会净额', ({ funnel }) => funnel?.[0]?.ncv],
  ['销售人员', ({ mc }) => mc],
  ['销售机会号', ({ entity }) => entity?.funnel_no],
  ['备注', ({ entity }) => entity?.note],
];

/** The sales opportunity that a bond is for. */
@Component({
  selector: 'page-select-oppo',
  imports: [AnswerState, PAGE_PARTS, RecordRows],
  template: `
    <title-bar [title]="title" />
    <ion-content>
      <answer-state [of]="opportunity" />
      @if (opportunity.value; as info) {
        <record-rows [rows]="rows" [record]="info" />
      }
    </ion-content>
  `,
  styles: `
    record-rows {
      display: block;
      background: var(--ion-background-color);
    }
  `,
})
export class selectOppoPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  id: Code = '';
  title = '';

  readonly rows = ROWS.map(([label, value]): RecordRow<OpportunityInfo> => [
    label,
    value,
    { required: true },
  ]);
  readonly opportunity = new Answer(() =>
    this.erp.getCommonUrlInfo<OpportunityInfo>('/api/v1/workflow/bidbondpay/queryOppo', {
      id: this.id,
      type: 1,
    }),
  );

  ngOnInit() {
    void this.opportunity.ask();
  }
}
