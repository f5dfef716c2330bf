import { Component } from '@angular/core';
import { DEAL_ACTIONS } from '../../../forms/deals/deal-form-page';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { ContractReviewPage, REVIEW_FLOW, REVIEW_PARTS } from './contract-review-page';

/** Reviews a contract with a customer before it is signed. */
@Component({
  selector: 'page-contractreview',
  imports: REVIEW_PARTS,
  providers: DEAL_ACTIONS,
  templateUrl: './contractreview.html',
})
export class contractreviewPage extends ContractReviewPage {
  readonly flow: FlowForm = { ...REVIEW_FLOW, path: 'contractreview', showId: 18 };
  readonly source = 'chenge_from_id';
  readonly sourceLabel = '项目进单流水号';
}
