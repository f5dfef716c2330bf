import { Component } from '@angular/core';
import { ServerReply } from '../../models/server-reply';
import { WorkFlowField } from '../../models/workflow';
import { readable } from '../../navigation/messages';
import { FieldChange } from '../workflow-field/ad-field';
import { Holidays, Period, daysOf, holidayDays } from './leave-days';
import { MetaFields } from './meta-form';
import { PERIOD_FIELDS, PeriodForm } from './period-form';

const API_CURRENT_HOLIDAY = '/api/v1/workflow/form/currentHoliday';
const API_LOAD_VACATIONS_INFO = '/api/v1/workflow/custom/load-vacations';

/** Maternity and marriage leave: holidays within them are leave too. */
const CALENDAR_DAY_TYPES = ['20048|3', '20048|4'];

/** Asks for leave and works out its days. */
@Component({
  selector: 'leave-request',
  imports: [MetaFields],
  template: '<meta-fields [form]="this" />',
})
export class LeaveRequestComponent extends PeriodForm {
  /** The latest change of the period; an answer for an earlier one comes too late. */
  private changes = 0;

  override async changeField(change: FieldChange, field: WorkFlowField) {
    // Without days the period is marked, or nothing while they are being counted.
    if (field.sql === 'DAYS') return;
    super.changeField(change, field);
    if ([...PERIOD_FIELDS, 'LEAVE_TYPE'].includes(field.sql ?? '')) await this.countDays(field);
    if (field.sql === 'BEGINDATE') await this.loadVacation(String(field.value ?? ''));
  }

  private async countDays(changed: WorkFlowField) {
    const change = ++this.changes;
    // What stands there belongs to another period, and must not be sent with this one.
    this.showDays(undefined, changed);
    const total = await this.leaveDays();
    if (change === this.changes) this.showDays(total, changed);
  }

  /** Nothing while the leave is incomplete or its holidays are unknown. */
  private async leaveDays() {
    const { period } = this;
    const type = this.field('LEAVE_TYPE')?.value;
    if (!period || !type) return undefined;
    if (CALENDAR_DAY_TYPES.includes(String(type))) return daysOf(period);
    try {
      return daysOf(period) - holidayDays(period, await this.loadHolidays(period));
    } catch (failure) {
      console.warn('holidays', readable(failure));
      return undefined;
    }
  }

  private loadHolidays({ begin, end }: Period) {
    const query = { sDate1: begin, sDate2: end };
    return this.workflowProvider.getCommonUrlInfo<Holidays>(API_CURRENT_HOLIDAY, query);
  }

  /** What is left of the annual leave, in the server's words. */
  private async loadVacation(begin: string) {
    const vacation = this.field('VACATION');
    if (!vacation || !begin) return;
    try {
      const reply = await this.workflowProvider.getCommonUrlInfo<ServerReply>(
        API_LOAD_VACATIONS_INFO,
        { month: Number(begin.slice(5, 7)), year: begin.slice(0, 4) },
      );
      if (this.field('BEGINDATE')?.value === begin) vacation.value = reply.message;
    } catch (failure) {
      console.warn('vacation', readable(failure));
    }
  }
}
