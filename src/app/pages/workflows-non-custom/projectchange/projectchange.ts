import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FlowFrame } from '../../../forms/flow-frame';
import { BACK } from '../../../forms/flow-traits';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ProjectBody } from '../../../forms/project/project-body';
import { PROJECT_FLOW, ProjectFormPage } from '../../../forms/project/project-form-page';
import {
  NUMBERS,
  OPPORTUNITY,
  ProjectRow,
  contractRows,
  projectRows,
} from '../../../forms/project/project-rows';
import { readable } from '../../../navigation/messages';

const API_GET_PROJECT_CHANGE = '/api/v1/workflow/contractchange/modifyContractInfoCSS';

const CHANGE: ProjectRow[] = [
  ['变更类型', 'change_type_name', { mark: '' }],
  ['变更原因', 'chenge_reason', { mark: '' }],
];

/** Approves the change of a project, and shows in red what it alters. */
@Component({
  selector: 'page-projectchange',
  imports: [FlowFrame, IonButton, ProjectBody],
  providers: DEAL_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false">
      <project-body [page]="this">
        @if (forms?.w_flow_ins_id_from) {
          <ion-button heading size="small" fill="outline" (click)="showChangeFrom()">
            原内容
          </ion-button>
        }
      </project-body>
    </flow-frame>
  `,
})
export class projectchangePage extends ProjectFormPage {
  readonly flow: FlowForm = {
    ...PROJECT_FLOW,
    path: 'contract',
    showId: 12,
    route: 1,
    flowName: '项目审批流程',
    // The form has no way to fill in a number, so that its lack must not keep a change from going back.
    checkedAfter: PROJECT_FLOW.checkedAfter.filter((oper) => oper !== BACK),
  };
  readonly projectRows: ProjectRow[] = [...OPPORTUNITY, ...projectRows(this)];
  readonly contractRows: ProjectRow[] = [...contractRows(this), ...CHANGE, ...NUMBERS];
  override readonly isChange: Record<string, boolean> = {};

  protected override afterLoad() {
    void this.modifyContractInfoCSS();
  }

  /** The server names what differs: rows, entries, and single values of their lists. */
  private async modifyContractInfoCSS() {
    const { w_form_contract_id, chenge_from_id } = this.forms!;
    try {
      const marks = await this.erp.getCommonUrlInfo<string[]>(API_GET_PROJECT_CHANGE, {
        w_form_contract_id,
        chenge_from_id,
      });
      if (Array.isArray(marks)) for (const mark of marks) this.isChange[mark] = true;
    } catch (failure) {
      console.warn('project change', readable(failure));
    }
  }

  showChangeFrom() {
    void this.stack.push('projectPage', {
      id: this.forms!.w_flow_ins_id_from,
      status: 'finished',
      title: '原内容',
    });
  }
}
