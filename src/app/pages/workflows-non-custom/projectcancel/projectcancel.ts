import { Component, inject } from '@angular/core';
import { SHOWN } from '../../../forms/field-row';
import { CANCEL } from '../../../forms/flow-traits';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ProjectBody } from '../../../forms/project/project-body';
import { CANCEL_ENTRIES } from '../../../forms/project/project-entries';
import { OpenProjectPage, PROJECT_FLOW } from '../../../forms/project/project-form-page';
import { ProjectRecord } from '../../../forms/project/project-record';
import {
  NUMBERS,
  ProjectRow,
  contractRows,
  projectRows,
} from '../../../forms/project/project-rows';
import { Check } from '../../../models/checks';
import { ModalPages } from '../../../navigation/modal-pages';

const API_CONTRACT_INFO = '/api/v1/workflow/projectcancel/queryContractInfo';

type ChosenProject =
  | { operation: 'cancel' }
  | { operation: 'select'; row: { n_contract_id: number | string; total_project_num: string } };

/** Ends a project that was signed, or moves it into another one. */
@Component({
  selector: 'page-projectcancel',
  imports: [FORM_PARTS, ProjectBody],
  providers: DEAL_ACTIONS,
  templateUrl: './projectcancel.html',
})
export class projectcancelPage extends OpenProjectPage {
  private readonly modals = inject(ModalPages);
  readonly flow: FlowForm = {
    ...PROJECT_FLOW,
    path: 'projectcancel',
    showId: 43,
    flowName: '项目取消流程',
    checkedAfter: [...PROJECT_FLOW.checkedAfter, CANCEL],
  };
  readonly projectRows: ProjectRow[] = projectRows(this);
  readonly contractRows: ProjectRow[] = [
    ...contractRows(this),
    ['项目取消原因', 'chenge_reason', { kind: 'area', right: () => SHOWN }],
    ...NUMBERS,
  ];
  override readonly entries = CANCEL_ENTRIES;
  readonly ways = [
    { value: '1', text: '项目取消' },
    { value: '2', text: '项目转入' },
  ];
  override readonly checks: Check<ProjectRecord>[] = [
    ['choose_cancel', '请选择取消方式!', 'choose_cancel'],
    [
      ({ choose_cancel, newProjectId }) => String(choose_cancel) !== '2' || newProjectId,
      '请选择转入项目号!',
      'choose_cancel',
    ],
  ];

  override get attachmentKeys() {
    return {
      w_flow_definite_id: 43,
      t_type: '0',
      t_keyvalue: this.forms!.w_form_contract_id,
    };
  }

  async showChangetoProjectPage() {
    const chosen = await this.modals.open<ChosenProject>('commonSelectPage', {
      URL: API_CONTRACT_INFO,
      labelDefList: this.templates.SEARCH_PROJECT,
      ...this.rightMaps,
    });
    if (chosen?.operation !== 'select') return;
    const { n_contract_id, total_project_num } = chosen.row;
    Object.assign(this.forms!, { newProjectId: n_contract_id, newProjectName: total_project_num });
  }
}
