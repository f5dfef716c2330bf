import { Directive } from '@angular/core';
import { exactSum } from '../models/amounts';
import { Code, isOn } from '../models/codes';
import { linesOf } from '../models/lines';
import { NonCustomFormPage } from './non-custom-form-page';

export interface FeeLine {
  isactive?: string;
  amount?: Code;
}

/** A form whose amounts stand in lines. Each has a page of its own, which shows it where it can't be changed. */
@Directive()
export abstract class FeeLinesPage<
  Line extends FeeLine,
  Forms extends object,
> extends NonCustomFormPage<Forms> {
  /** The record's list, the page of one of its lines, and the line's member that is counted. */
  protected abstract readonly fees: {
    list: keyof Forms & string;
    editor: string;
    amount: keyof Line;
  };

  get lines() {
    return linesOf((this.forms as Record<string, Line[]> | undefined)?.[this.fees.list]);
  }

  /** To the cent: 99.90 and 0.20 are 100.10. */
  get total() {
    return exactSum(this.lines, this.fees.amount);
  }

  get canRemove() {
    return !isOn(this.instinceInfo?.['readonly']);
  }

  selectDetail(index: number) {
    const { editor, list } = this.fees;
    const fresh = { isactive: 'Y', amount: 0 } as Line;
    return this.flowActions.pushLine(
      editor,
      this.forms as Record<string, Line[]>,
      list,
      index,
      fresh,
      { instance: this.instinceInfo, readOnly: this.right('trRemimburMark').edit },
    );
  }

  deleteLine(index: number) {
    this.lines.splice(index, 1);
  }
}
