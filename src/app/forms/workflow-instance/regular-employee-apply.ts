import { Component } from '@angular/core';
import { isThere } from '../../models/codes';
import { dayText, shownDate } from '../../models/local-time';
import { WorkFlowField } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { MetaFields, MetaForm, pickedRow } from './meta-form';

/** The fifteen appraisal items, NUMBERBOX3 to NUMBERBOX17. */
const SCORES = Array.from({ length: 15 }, (_, index) => `NUMBERBOX${index + 3}`);
const PROBATION_MONTHS = 6;

/** Confirms an employee after the probation: particulars, dates and the appraisal's total. */
@Component({
  selector: 'regular-employee-apply',
  imports: [MetaFields],
  template: '<meta-fields [form]="this" />',
})
export class RegularEmployeeApplyComponent extends MetaForm {
  override changeField(change: FieldChange, field: WorkFlowField) {
    super.changeField(change, field);
    if (field.sql === 'DIALOG_TEXT7') field.value = field.text;
    if (SCORES.includes(field.sql ?? '')) this.addScores();
  }

  protected override takeRow(field: WorkFlowField) {
    const { id, title, detail, hide } = pickedRow(field);
    const [unit, department, position, joined, company] = detail;
    const particulars = {
      DIALOG_TEXT1: title,
      DIALOG_TEXT2: department,
      DIALOG_TEXT10: unit,
      DIALOG_TEXT3: position,
      DIALOG_TEXT5: joined,
      DIALOG_TEXT4: company,
    };
    // Other colleagues are picked, too, with less to tell of them.
    if (detail.length < 5 && !Object.hasOwn(particulars, field.sql ?? '')) return;
    this.fill(this.toldBy(particulars, field));
    const [manager, managerId] = hide.length > 1 ? hide : [];
    const confirmed = {
      DATE3: monthsLater(joined),
      DIALOG_TEXT6: manager,
      DIALOG_TEXT8: managerId,
      DIALOG_TEXT9: id,
    };
    const values = this.toldBy(confirmed, field);
    if (!isThere(this.field('DATE2')?.value)) values['DATE2'] = dayText(new Date());
    for (const [sql, value] of Object.entries(values)) {
      const target = this.field(sql);
      if (target) target.value = value;
    }
  }

  private addScores() {
    const total = this.field('STATISTICS1');
    if (!total) return;
    const sum = SCORES.reduce((sum, sql) => sum + Number(this.field(sql)?.value || 0), 0);
    // 9.1 and 8.2 are 17.3.
    total.value = Number(sum.toFixed(6));
  }
}

/** A day that the later month lacks runs over into the next one. Empty when the text is no date. */
export function monthsLater(joined: unknown) {
  const [year, month, day] = shownDate(joined).split(/\D/).map(Number);
  const date = new Date(Date.UTC(year, month - 1 + PROBATION_MONTHS, day));
  return Number.isNaN(date.getTime()) ? '' : dayText(date);
}
