import { Component } from '@angular/core';
import { WorkFlowField } from '../../models/workflow';
import { FieldChange } from '../workflow-field/ad-field';
import { daysOf } from './leave-days';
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
    this.showDays(this.period && daysOf(this.period), field);
  }
}
