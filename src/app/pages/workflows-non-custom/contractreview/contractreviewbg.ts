import { Component } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ContractReviewPage, REVIEW_FLOW, REVIEW_PARTS } from './contract-review-page';

/** Reviews what changes in a contract with a customer. */
@Component({
  selector: 'page-contractreviewbg',
  imports: REVIEW_PARTS,
  providers: DEAL_ACTIONS,
  templateUrl: './contractreview.html',
})
export class contractreviewBgPage extends ContractReviewPage {
  readonly flow: FlowForm = { ...REVIEW_FLOW, path: 'contractreviewbg', showId: 58 };
  readonly source = 'chenge_reason';
  readonly sourceLabel = '项目进单流水号1';
}
