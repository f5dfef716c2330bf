import { Directive } from '@angular/core';
import { APPROVE } from './flow-traits';
import { NonCustomFormPage } from './non-custom-form-page';

interface Purchase {
  record_num?: string | null;
}

/** A form about what the company buys for itself. */
@Directive()
export abstract class AssetPage<Forms extends Purchase> extends NonCustomFormPage<Forms> {
  /** Records of earlier years have other rows, and columns of other names. */
  get isCurrent() {
    return this.instinceInfo?.['isActiviti'] === 'Y';
  }

  /** Finance numbers the record before it approves. */
  protected get isReview() {
    return this.instinceInfo?.nodename === '各地财务复审';
  }

  protected override async beforeSend(oper: number | 'save') {
    if (oper !== APPROVE || !this.isReview) return true;
    return this.check([['record_num', '请点击按钮生成报销单号']]);
  }
}
