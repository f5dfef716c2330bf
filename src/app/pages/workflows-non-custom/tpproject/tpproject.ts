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
const CAPTIONS = {
  funnel_id: '销售机会编号',
  funnel_name: '销售机会名称',
  priceSummaryList: '',
  service_area: '服务提供区域',
  is_new_bpartner: '',
  contract_money: '预计合同金额',
  contract_clean_money: '',
  issubcontract: '',
  subcontract_name: '',
  sign_time: '预计进单时间',
};

const NOT_COMPARED = ['new_gp', 'new_discount_off', 'new_assets_info'];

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
  readonly projectRows: ProjectRow[] = relabelled([...OPPORTUNITY, ...projectRows(this)], CAPTIONS);
  readonly contractRows: ProjectRow[] = relabelled(contractRows(this), CAPTIONS);
  override readonly renewalRows = RENEWAL.filter(([, , after]) => !NOT_COMPARED.includes(after));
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
