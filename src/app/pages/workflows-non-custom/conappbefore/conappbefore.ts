import { Component, OnInit, inject } from '@angular/core';
import { FLOW_ACTIONS, FlowActions } from '../../../forms/flow-actions';
import { FORM_PARTS } from '../../../forms/form-parts';
import { RecordRow } from '../../../forms/record-rows';
import { PARAGRAPH, money } from '../../../forms/shown-rows';
import { FlowPage } from '../../../models/flow';
import { ServerReply } from '../../../models/server-reply';
import { WorkFlowInstance } from '../../../models/workflow';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_GET_CONAPPBEFORE_INFO = '/api/v1/workflow/contractreview/showConappBeforeLay';

interface PreApplication {
  funnel_num?: string;
  project_name?: string;
  sales_area_name?: string;
  finnal_name?: string;
  /** In whose name the service is given. */
  description?: string;
  amount?: number | string | null;
  other_notes?: string;
}

interface PreApplicationReply {
  instance: WorkFlowInstance;
  forms: PreApplication;
}

/** What was applied for before the contract. */
@Component({
  selector: 'page-conappbefore',
  imports: [FORM_PARTS],
  providers: FLOW_ACTIONS,
  template: `
    <flow-frame [page]="this">
      @if (instinceInfo?.forms; as forms) {
        <flow-group title="合同预审批申请基本信息">
          <record-rows [rows]="rows" [record]="forms" />
        </flow-group>
      }
    </flow-frame>
  `,
})
export class conappbeforePage implements FlowPage, OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly flowActions = inject(FlowActions);
  id: number | string = '';
  instinceInfo?: PreApplicationReply;
  readonly actions = [];
  readonly rows: RecordRow<PreApplication>[] = [
    ['销售机会编号', 'funnel_num'],
    ['项目名称', 'project_name'],
    ['销售区域', 'sales_area_name'],
    ['最终用户名称', 'finnal_name'],
    ['以何名义提供服务', 'description'],
    money('预计合同金额', 'amount'),
    ['其它说明', 'other_notes', PARAGRAPH],
  ];

  get instance() {
    return this.instinceInfo?.instance;
  }

  get title() {
    return String(this.instance?.['title'] ?? '');
  }

  get w_flow_instance_id() {
    return this.instance?.w_flow_instance_id ?? '';
  }

  async ngOnInit() {
    await this.flowActions.load(() => this.getContractInfo());
  }

  doAction() {
    // It only shows.
  }

  private async getContractInfo() {
    const query = { id: this.id || '-1', t: Math.random() };
    const info = await this.erp.getCommonUrlInfo<PreApplicationReply>(
      API_GET_CONAPPBEFORE_INFO,
      query,
    );
    if (!info?.instance) throw new Error((info as ServerReply)?.message || '流程加载失败');
    this.instinceInfo = info;
  }
}
