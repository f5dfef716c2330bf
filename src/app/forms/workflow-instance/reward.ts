import { Component } from '@angular/core';
import { WorkFlowField } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { Period, daysBetween } from './leave-days';
import { MetaFields } from './meta-form';
import { PERIOD_FIELDS, PeriodForm } from './period-form';

/** Asks for a reward and works out the days that it is for. */
@Component({
  selector: 'reward-request',
  imports: [MetaFields],
  template: '<meta-fields [form]="this" />',
})
export class RewardComponent extends PeriodForm {
  override changeField(change: FieldChange, field: WorkFlowField) {
    super.changeField(change, field);
    if (!PERIOD_FIELDS.includes(field.sql ?? '')) return;
    this.showDays(this.period && rewardDays(this.period), field);
  }
}

/** Not as leave is counted: from an afternoon to the next morning there is no day. */
function rewardDays({ begin, beginHalf, end, endHalf }: Period) {
  return daysBetween(begin, end) + (endHalf - beginHalf || 0.5);
}
