import { Directive } from '@angular/core';
import { shownDate } from '../../models/local-time';
import { WorkFlowField } from '../../models/workflow';
import { Period } from './leave-days';
import { MetaForm } from './meta-form';

export const PERIOD_FIELDS = ['BEGINDATE', 'BEGINTIME', 'ENDDATE', 'ENDTIME'];

/** A form that works out the days from one half of a day to another. */
@Directive()
export abstract class PeriodForm extends MetaForm {
  override beginOf({ sql }: WorkFlowField) {
    return sql === 'ENDDATE' ? this.field('BEGINDATE')?.value : undefined;
  }

  /** Nothing while one of its four values is missing. */
  protected get period(): Period | undefined {
    const texts = PERIOD_FIELDS.map((sql) => String(this.field(sql)?.value ?? ''));
    if (texts.includes('')) return undefined;
    const [begin, beginHalf, end, endHalf] = texts;
    return {
      begin: shownDate(begin),
      beginHalf: Number(beginHalf),
      end: shownDate(end),
      endHalf: Number(endHalf),
    };
  }

  /** A period without any days is marked where it was last changed. */
  protected showDays(total: number | undefined, changed: WorkFlowField) {
    const days = this.field('DAYS');
    if (!days) return;
    if (total && total > 0) {
      days.value = total;
      for (const sql of [...PERIOD_FIELDS, 'DAYS']) this.field(sql)!.hasError = false;
    } else {
      days.value = '';
      if (total !== undefined) changed.hasError = true;
    }
  }
}
