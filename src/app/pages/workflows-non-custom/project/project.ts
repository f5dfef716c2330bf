import { Component } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FlowFrame } from '../../../forms/flow-frame';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ProjectBody } from '../../../forms/project/project-body';
import { PROJECT_FLOW, ProjectFormPage } from '../../../forms/project/project-form-page';
import {
  OPPORTUNITY,
  ProjectRow,
  contractRows,
  projectRows,
} from '../../../forms/project/project-rows';

/** Approves a project before its contract is signed. */
@Component({
  selector: 'page-project',
  imports: [FlowFrame, ProjectBody],
  providers: DEAL_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false"><project-body [page]="this" /></flow-frame>
  `,
})
export class projectPage extends ProjectFormPage {
  readonly flow: FlowForm = {
    ...PROJECT_FLOW,
    path: 'contract',
    showId: 1,
    flowName: '项目审批流程',
  };
  override readonly numberingNode = '总部商务';
  readonly projectRows: ProjectRow[] = [...OPPORTUNITY, ...projectRows(this)];
  readonly contractRows: ProjectRow[] = contractRows(this);
}
