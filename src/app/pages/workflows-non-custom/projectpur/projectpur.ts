import { Component, OnInit } from '@angular/core';
import { API_INVOICE_TYPES, projectCodes } from '../../../forms/deals/contract-entries';
import { ContractNumber, HAS_NUMBER } from '../../../forms/deals/contract-number';
import { DEAL_ACTIONS, DealFormPage } from '../../../forms/deals/deal-form-page';
import { FormEntries } from '../../../forms/deals/form-entries';
import { RelatedFlow } from '../../../forms/deals/related-flow';
import { ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { WorkflowAttachmentComponent } from '../../../forms/workflow-attachment/workflow-attachment';
import { ProjectFigures } from '../../../forms/workflow-instance/project-figures';
import { ListAnswer } from '../../../lists/answer';
import { CONTRACT_LISTS } from './contract-lists';
import { PartsFigures } from './parts-figures';
import { HEADER, PurchaseContract, TERMS } from './purchase-contract';

/** Signs with a supplier what a request has chosen. */
@Component({
  selector: 'page-projectpur',
  imports: [
    ContractNumber,
    FORM_PARTS,
    FormEntries,
    PartsFigures,
    ProjectFigures,
    RelatedFlow,
    WorkflowAttachmentComponent,
  ],
  providers: DEAL_ACTIONS,
  template: `
    <flow-frame [page]="this" [attachments]="false">
      @if (forms; as forms) {
        <flow-group title="合同基本信息">
          @if (forms.request_no) {
            <related-flow
              label="关联请购申请"
              [title]="forms.request_no_name || forms.request_no"
              (open)="showBusinnesBuyPage()"
            />
          }
          <record-rows [rows]="rows" [record]="forms" />
          <contract-number required [page]="this" />
          <flow-date
            required
            label="合同拿回日期"
            column="sign_last_time"
            from="2016-01-01"
            [(value)]="forms.sign_last_time"
          />
        </flow-group>

        <form-entries [page]="this" />

        @if (sees('is_bjcg')) {
          <parts-figures [page]="this" />
        } @else {
          <project-figures
            [contracts]="true"
            [payType]="forms.budget_type"
            [type]="forms.receive_type ?? ''"
            [locationCode]="projectCodes(forms)"
          />
        }

        <workflow-attachment [w_flow_instance_id]="w_flow_instance_id" />
      }
    </flow-frame>
  `,
})
export class projectpurPage extends DealFormPage<PurchaseContract> implements OnInit {
  readonly flow: FlowForm = {
    ...ROUTED,
    store: 'shared',
    key: 'w_FORM_CONTRACT_ID',
    lockable: true,
    path: 'contractpur',
    showId: 1,
    route: 44,
    flowName: '采购合同审批流程',
  };
  readonly projectCodes = projectCodes;
  override readonly entries = CONTRACT_LISTS;

  readonly contract_clean_moneyOptions = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<object[]>(API_INVOICE_TYPES),
  );

  readonly rows: RecordRow<PurchaseContract>[] = [
    ...HEADER,
    [
      '发票类型',
      'contract_clean_money',
      {
        right: () => this.right(),
        options: this.contract_clean_moneyOptions,
        textKey: 'name',
      },
    ],
    ...TERMS,
  ];

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.contract_clean_moneyOptions.ask();
    await loaded;
  }

  showBusinnesBuyPage() {
    const { request_no: id, request_no_noteoper_id: taskid } = this.forms!;
    void this.stack.push('businessbuyPage', { id, taskid, status: 2, title: '查看关联信息' });
  }

  override vaildForm() {
    return this.check([HAS_NUMBER, ['sign_last_time', '请输入合同拿回日期!', 'sign_last_time']]);
  }
}
