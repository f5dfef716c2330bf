import { Component, inject } from '@angular/core';
import { FlowArea, FlowDate, FlowPick, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import { ModalPages } from '../../../navigation/modal-pages';
import type { ChosenProject } from './costtpProjectSelect';

/** A cost that somebody expects. */
export interface ExpectedCost {
  dateStart: string;
  dateEnd: string;
  projectId: Code;
  projectNum: string;
  costType: Code;
  costPay: Code;
  costDes: string;
}

/** Edits one line of an expense pre-application. */
@Component({
  selector: 'page-costtp-detail',
  imports: [FlowArea, FlowChoice, FlowDate, FlowPick, FlowText, LineFrame],
  templateUrl: './costtpDetail.html',
})
export class costtpDetailPage extends ModalLineEditor<ExpectedCost> {
  private readonly modals = inject(ModalPages);
  typeList: { value: Code; name: string }[] = [];
  /** The applicant, whose projects are offered. */
  h_people_id: Code = '';

  readonly checks: Check<ExpectedCost>[] = [
    ['dateStart', '请填写预计发生时间!'],
    ['dateEnd', '请填写预计结束时间!'],
    [({ dateStart, dateEnd }) => dateStart <= dateEnd, '预计结束时间必须大于预计发生时间!'],
    ['projectNum', '请选择项目号!'],
    ['costType', '请选择预申请费用类型!'],
    ['costPay', '请填写预计产生费用!'],
    ['costDes', '请填写产生事由描述!'],
  ];

  /** What came with a time is a day from here on. */
  override ngOnInit() {
    this.form.dateStart = shownDate(this.form.dateStart);
    this.form.dateEnd = shownDate(this.form.dateEnd);
    super.ngOnInit();
  }

  async openSelectModal() {
    const chosen = await this.modals.open<ChosenProject>('costtpProjectSelectPage', {
      h_people_id: this.h_people_id,
    });
    if (chosen?.operation !== 'select') return;
    this.form.projectNum = chosen.data.PROJECT_NUM;
    this.form.projectId = chosen.data.ID;
  }

  /** The server wants whole days with a time. */
  protected override edited() {
    const { dateStart, dateEnd } = this.form;
    return { ...this.form, dateStart: `${dateStart} 00:00:00`, dateEnd: `${dateEnd} 00:00:00` };
  }
}
