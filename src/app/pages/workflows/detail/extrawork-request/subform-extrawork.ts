import { Component } from '@angular/core';
import { FieldChange } from '../../../../forms/workflow-field/ad-field';
import { FieldLine, FieldLineEditor } from '../../../../forms/line-editor';
import { WorkFlowField } from '../../../../models/workflow';

const PERIOD_FIELDS = ['OVERTIMEBEGIN', 'OVERTIMEEND', 'OVERTIMEALLTIME'];

/** Edits one stretch of overtime and works out its hours. */
@Component({
  selector: 'page-subform-extrawork',
  imports: [FieldLine],
  template: '<field-line [editor]="this" />',
})
export class SubformExtraworkPage extends FieldLineEditor {
  override changeField(change: FieldChange, field: WorkFlowField) {
    const [begin, end, total] = PERIOD_FIELDS.map((sql) => this.field(sql));
    if (field === total) return;
    super.changeField(change, field);
    if ((field !== begin && field !== end) || !begin?.value || !end?.value || !total) return;
    const hours = calculateHours(String(begin.value), String(end.value));
    total.value = hours;
    begin.hasError = end.hasError = false;
    total.hasError = field.hasError = hours <= 0;
  }
}

/** Whole hours; only a half hour less counts, as 18:30 to 21:00. */
export function calculateHours(begin: string, end: string) {
  const [beginHour, beginMinute] = begin.split(':').map(Number);
  const [endHour, endMinute] = end.split(':').map(Number);
  return endHour - beginHour - (endMinute - beginMinute <= -30 ? 0.5 : 0);
}
