import { Component, inject } from '@angular/core';
import { Answer } from '../../lists/answer';
import { ServerReply, refusalIn } from '../../models/server-reply';
import { WorkFlowField } from '../../models/workflow';
import { readable } from '../../navigation/messages';
import { FlowActions } from '../flow-actions';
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
  private readonly flow = inject(FlowActions);
  private readonly days = new Answer(() => this.leaveDays());
  /** What changed last of the period. */
  private changed?: WorkFlowField;
  private counts = 0;

  override async changeField(change: FieldChange, field: WorkFlowField) {
    // Without days the period is marked, or nothing while they are being counted.
    if (field.sql === 'DAYS') return;
    super.changeField(change, field);
    if ([...PERIOD_FIELDS, 'LEAVE_TYPE'].includes(field.sql ?? '')) {
      this.changed = field;
      await this.countDays(field);
    }
    if (field.sql === 'BEGINDATE') await this.loadVacation(String(field.value ?? ''));
  }

  override validMeta() {
    // The days that are missing may be there this time.
    if (this.days.failure && this.changed) void this.countDays(this.changed);
    const complete = super.validMeta();
    if (!complete && this.days.loading) this.flow.toast('正在计算请假天数，请稍候');
    return complete;
  }

  private async countDays(changed: WorkFlowField) {
    // What stands there belongs to another period, and must not be sent with this one.
    this.showDays(undefined, changed);
    const count = ++this.counts;
    if (await this.days.ask()) {
      const days = this.days.value;
      this.showDays(days, changed);
      if (days !== undefined && days <= 0) this.flow.toast('这段时间不用请假，请检查起止日期');
    } else if (count === this.counts)
      this.flow.toast('节假日查询失败，请假天数未算出，请点“提交”重试');
  }

  /** Nothing while the leave is incomplete. */
  private async leaveDays() {
    const { period } = this;
    const type = this.field('LEAVE_TYPE')?.value;
    if (!period || !type) return undefined;
    if (CALENDAR_DAY_TYPES.includes(String(type))) return daysOf(period);
    return daysOf(period) - holidayDays(period, await this.loadHolidays(period));
  }

  private async loadHolidays({ begin, end }: Period) {
    const query = { sDate1: begin, sDate2: end };
    const reply = await this.workflowProvider.getCommonUrlInfo<Holidays>(
      API_CURRENT_HOLIDAY,
      query,
    );
    // A refusal comes in the holidays' place, and null where there are none.
    const refusal = reply && refusalIn(reply);
    if (refusal) throw new Error(refusal);
    return reply;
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
      if (this.field('BEGINDATE')?.value === begin) vacation.value = reply?.message ?? '';
    } catch (failure) {
      console.warn('vacation', readable(failure));
    }
  }
}
