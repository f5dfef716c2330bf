import { Component } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FlowFrame } from '../../../forms/flow-frame';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ProjectBody } from '../../../forms/project/project-body';
import { SPECIAL_ENTRIES } from '../../../forms/project/project-entries';
import { OpenProjectPage, PROJECT_FLOW } from '../../../forms/project/project-form-page';
import {
  OPPORTUNITY,
  ProjectRow,
  RENEWAL,
  contractRows,
  projectRows,
  relabelled,
} from '../../../forms/project/project-rows';

/** What this form calls otherwise, and what it does not show. */
const LABELS = {
  销售机会号: '销售机会编号',
  销售机名称: '销售机会名称',
  预估成本单号: '',
  服务区域: '服务提供区域',
  是否新客户: '',
  合同金额: '预计合同金额',
  合同净额: '',
  是否转包: '',
  转包商名称: '',
  合同预签订日期: '预计进单时间',
  GP: '',
  '折扣率(%OFF)': '',
  设备情况: '',
};

/** Approves prices below the usual ones, before the project itself is approved. */
@Component({
  selector: 'page-tpproject',
  imports: [FlowFrame, ProjectBody],
  providers: DEAL_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false"><project-body [page]="this" /></flow-frame>
  `,
})
export class tpprojectPage extends OpenProjectPage {
  readonly flow: FlowForm = {
    ...PROJECT_FLOW,
    path: 'tpproject',
    showId: 3,
    flowName: '特批流程',
  };
  override readonly numberingNode = '商务开号';
  readonly projectRows: ProjectRow[] = relabelled([...OPPORTUNITY, ...projectRows(this)], LABELS);
  readonly contractRows: ProjectRow[] = relabelled(contractRows(this), LABELS);
  override readonly renewalRows = relabelled(RENEWAL, LABELS);
  override readonly entries = SPECIAL_ENTRIES;

  /** All special approvals file under the same key; the type tells them apart. */
  override get attachmentKeys() {
    const { w_form_contract_id } = this.forms!;
    return {
      w_flow_definite_id: 3,
      t_type: w_form_contract_id ? `tp_${w_form_contract_id}` : '',
      t_keyvalue: 3,
    };
  }
}
