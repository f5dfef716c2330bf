import { Component, Directive, input } from '@angular/core';
import { exactSum } from '../models/amounts';
import { Code, isOn } from '../models/codes';
import { linesOf } from '../models/lines';
import { PageName } from '../navigation/page-registry';
import { MoneyPipe } from '../pipes/money';
import { LineList } from './line-list';
import { NonCustomFormPage } from './non-custom-form-page';

export interface FeeLine {
  isactive?: string;
  amount?: Code;
}

interface Fees<Line> {
  title: string;
  /** The record's list, the page of one of its lines, and the line's member that is counted. */
  list: string;
  editor: PageName;
  amount: keyof Line & string;
  /** What a line says beside its amount. */
  texts: (line: Line) => (string | undefined)[];
}

/** A form whose amounts stand in lines. Each has a page of its own, which shows it where it can't be changed. */
@Directive()
export abstract class FeeLinesPage<
  Line extends FeeLine,
  Forms extends object,
> extends NonCustomFormPage<Forms> {
  abstract readonly fees: Fees<Line>;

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

/** Its lines, for those who may see them: `<fee-lines [page]="this" />`. */
@Component({
  selector: 'fee-lines',
  imports: [LineList, MoneyPipe],
  template: `
    @let fees = page().fees;
    @let right = page().right('trRemimburMark');
    @if (right.view) {
      <line-list
        [title]="fees.title"
        [lines]="page().lines"
        [canAdd]="right.edit"
        [canRemove]="page().canRemove"
        [total]="page().total | money: '¥'"
        (open)="page().selectDetail($event)"
        (remove)="page().deleteLine($event)"
      >
        <ng-template let-line>
          @let texts = fees.texts(line);
          <h3>{{ texts[0] }}</h3>
          <p>{{ texts[1] }}</p>
          <p>{{ texts[2] }}</p>
          <div end>
            <strong>{{ line[fees.amount] | money }}</strong>
          </div>
        </ng-template>
      </line-list>
    }
  `,
})
export class FeeLines<Line extends FeeLine, Forms extends object> {
  readonly page = input.required<FeeLinesPage<Line, Forms>>();
}
