import { Directive } from '@angular/core';
import { APPROVE } from './flow-traits';
import { NonCustomFormPage } from './non-custom-form-page';
import type { RowTraits } from './record-rows';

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

  /** Everybody sees the row, and the column opens it. In records of earlier years, it also hides it. */
  protected open(column: string): RowTraits<Forms> {
    const right = () => (this.isCurrent ? this.shown(column) : this.right(column));
    return { right, required: true };
  }

  protected choice(list: string): RowTraits<Forms> {
    return { options: () => this.options(list), textKey: 'name' };
  }

  protected override async beforeSend(oper: number | 'save') {
    if (oper !== APPROVE || !this.isReview) return true;
    return this.check([['record_num', '请点击按钮生成报销单号']]);
  }
}
