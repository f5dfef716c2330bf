import { Component } from '@angular/core';
import { FLOW_ACTIONS } from '../../../forms/flow-actions';
import { INBOX } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { LineList } from '../../../forms/line-list';
import { FlowForm, NonCustomFormPage } from '../../../forms/non-custom-form-page';
import { WorkflowAttachment2Component } from '../../../forms/workflow-attachment2/workflow-attachment2';
import { exactSum } from '../../../models/amounts';
import { nameOf } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { MoneyPipe } from '../../../pipes/money';
import type { ExpectedCost } from './costtpDetail';

interface PreApplication {
  wFormCostTpDes?: ExpectedCost[];
}

/** Announces costs before they arise. */
@Component({
  selector: 'page-costtp-apply',
  imports: [FORM_PARTS, LineList, MoneyPipe, WorkflowAttachment2Component],
  providers: FLOW_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false">
      @if (forms) {
        @let canEdit = right('trRemimburMark').edit;
        <line-list
          title="预申请审批流程明细信息"
          add="增加"
          [lines]="forms.wFormCostTpDes"
          [editable]="canEdit"
          [total]="cost_SUM | money: '¥'"
          (open)="addDetailModal($event)"
          (remove)="forms.wFormCostTpDes!.splice($event, 1)"
        >
          <ng-template let-line>
            <h3>{{ line.projectNum }} {{ getCostTypeName(line) }}</h3>
            <p>{{ day(line.dateStart) }}~{{ day(line.dateEnd) }}</p>
            <p>{{ line.costDes }}</p>
            <div end>
              <strong>{{ line.costPay | money: '¥' }}</strong>
            </div>
          </ng-template>
        </line-list>
        <workflow-attachment2
          [w_flow_definite_id]="flow.showId"
          t_type="0"
          [t_keyvalue]="pid"
          [addFile]="canEdit"
        />
      }
    </flow-frame>
  `,
})
export class costtpApplyPage extends NonCustomFormPage<PreApplication> {
  readonly flow: FlowForm = {
    ...INBOX,
    path: 'costTp',
    showId: 54,
    store: 'query',
    flowName: '报销预申请流程',
    key: 'id',
    audit: 'none',
  };

  readonly day = shownDate;

  get cost_SUM() {
    return exactSum(linesOf(this.forms?.wFormCostTpDes), 'costPay');
  }

  /** The type's code, where it has no name. */
  getCostTypeName({ costType }: ExpectedCost) {
    return nameOf(costType, this.options('typeList'), 'value', 'name') || costType;
  }

  async addDetailModal(index: number) {
    await this.flowActions.editLine(
      'costtpDetailPage',
      this.forms!,
      'wFormCostTpDes',
      index,
      {
        dateStart: '',
        dateEnd: '',
        projectId: '',
        projectNum: '',
        costType: '',
        costPay: '',
        costDes: '',
      },
      { typeList: this.options('typeList'), h_people_id: this.instance?.h_people_id },
    );
  }

  override vaildForm() {
    return this.check([[({ wFormCostTpDes }) => wFormCostTpDes?.length, '请添加明细信息!']]);
  }
}
