import { Component, OnInit, inject, input } from '@angular/core';
import type { DealFormPage } from '../../../forms/deals/deal-form-page';
import { FlowLink } from '../../../forms/field-rows';
import { FlowActions } from '../../../forms/flow-actions';
import { FlowGroup } from '../../../forms/flow-group';
import { Answer } from '../../../lists/answer';
import { plainAmount } from '../../../models/amounts';
import { PageStack } from '../../../navigation/page-stack';
import { ContractTemplateProvider } from '../../../providers/workflow/contract-template';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { PurchaseContract } from './purchase-contract';

const API_DEPTPAY_INDEX = '/api/v1/workflow/deptpay/index';

/** In the server's words. */
interface PartsCount {
  purcount?: string;
  paycount?: string;
}

/** What the year's spare parts come to; each figure opens the list behind it. */
@Component({
  selector: 'parts-figures',
  imports: [FlowGroup, FlowLink],
  template: `
    @let count = bcCount.value;
    <flow-group title="相关流程信息">
      <flow-link
        label="备件采购合同信息"
        [note]="count?.purcount ? '¥' + count?.purcount : ''"
        (open)="openContractBjcght()"
      />
      <flow-link
        label="备件采购付款信息"
        [note]="count?.paycount ? '¥' + count?.paycount : ''"
        (open)="openContractBjcgfk()"
      />
    </flow-group>
  `,
  styleUrl: '../../../forms/workflow-instance/plain-form.scss',
})
export class PartsFigures implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(FlowActions);
  private readonly stack = inject(PageStack);
  private readonly templates = inject(ContractTemplateProvider);
  readonly page = input.required<DealFormPage<PurchaseContract>>();

  readonly bcCount = new Answer(() =>
    this.erp.getCommonUrlInfo<PartsCount>(`${API_DEPTPAY_INDEX}/bccount`, this.query),
  );

  ngOnInit() {
    void this.bcCount.ask();
  }

  openContractBjcght() {
    void this.open('contractinfopurInfo', 'FORM_CONTRACT_BJCGHTXX', 'purcount');
  }

  openContractBjcgfk() {
    void this.open('projectPayInfo', 'FORM_CONTRACT_BJCGHTFK', 'paycount');
  }

  private get query() {
    const { forms, instance } = this.page();
    return {
      year: forms!.budget_year ?? '',
      w_flow_instanceid: String(instance!.w_flow_instance_id ?? ''),
      people: String(instance!['ins_company_id'] ?? ''),
    };
  }

  /** The list comes in pages, so that its sum is the one shown here. */
  private async open(
    path: string,
    template: 'FORM_CONTRACT_BJCGHTXX' | 'FORM_CONTRACT_BJCGHTFK',
    sum: keyof PartsCount,
  ) {
    const count = await this.actions.need(this.bcCount);
    if (!count) return;
    const value = plainAmount(count[sum] ?? '');
    await this.stack.push('ContractCommonPage', {
      URL: `${API_DEPTPAY_INDEX}/${path}`,
      labelDefList: this.templates[template],
      param: String(new URLSearchParams(this.query)),
      ...this.page().rightMaps,
      footer_total_list: [{ label: '金额汇总', column: 'money', value }],
    });
  }
}
