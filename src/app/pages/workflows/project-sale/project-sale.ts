/*
 * Lets the shares of a sale be edited as a list and works out whether they may be saved. ngOnInit
 * readies the form's list and a line to start from, then takes the first total; each change
 * reported by the list editor takes it anew. The total goes to the editor as `sums`, with a
 * complaint unless the shares make exactly 100%.
 */
import { Component, OnInit } from '@angular/core';
import { ListEditor } from '../../../forms/list-editor';
import { ProjectRecord } from '../../../forms/project/project-record';
import { ShownSum } from '../../../forms/sum-footer';
import { completeSum } from '../../../forms/workflow-instance/line-sums';
import { compareAmounts, exactSum } from '../../../models/amounts';
import { Code } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { SaleShare } from './share-line';

/** How a project's success is shared among the people who sold it. */
@Component({
  selector: 'page-project-sale',
  imports: [ListEditor],
  template: `
    <list-editor
      title="服务业绩分摊"
      section="服务业绩分摊"
      editor="projectSaledetailPage"
      member="wFormContractSaleList"
      canEdit
      [record]="forms"
      [fresh]="fresh"
      [handBack]="forms"
      [complaint]="complaint"
      [sums]="sums"
      (changed)="calcSum()"
    >
      <ng-template let-line>
        <h3>分滩人员:{{ line.share_man }}</h3>
        <strong end>{{ line.share_per }}%</strong>
      </ng-template>
    </list-editor>
  `,
})
export class projectSalePage implements OnInit {
  /** The form's own record: what changes here has changed there. */
  forms!: ProjectRecord & { ad_client_id?: Code; ad_org_id?: Code; approval_type?: Code };
  fresh!: SaleShare;
  sums: ShownSum[] = [];
  complaint = '';

  ngOnInit() {
    const { forms } = this;
    forms.wFormContractSaleList = linesOf(forms.wFormContractSaleList);
    // The share starts at 100, so a sole seller's line needs no change. A second line added
    // unchanged makes 200% and brings the complaint until the two are divided.
    this.fresh = {
      w_form_contract_sale_id: '',
      w_form_contract_id: forms.w_form_contract_id,
      share_man: '',
      person_id: '',
      share_per: '100',
      isactive: 'Y',
      ad_client_id: forms.ad_client_id,
      ad_org_id: forms.ad_org_id,
      approval_type: forms.approval_type,
      share_monny: forms.contract_money,
      share_money_real: 0,
    };
    this.calcSum();
  }

  calcSum() {
    const shares = linesOf(this.forms.wFormContractSaleList);
    // A line without a share must be changed or deleted, whatever the others come to.
    const complete = !Number.isNaN(completeSum(shares, 'share_per'));
    const total = exactSum(shares, 'share_per');
    // 60 and 40 show 100% without complaint; 99 alone shows 99% with one. If a share is undefined
    // the others may make 100, yet '-' is shown and the complaint stays.
    this.sums = [{ label: '合计', value: complete ? `${total}%` : '-' }];
    this.complaint =
      complete && !compareAmounts(total, 100)
        ? ''
        : '分摊人员合计比例之和应为100%，请调整后再保存!';
  }
}
