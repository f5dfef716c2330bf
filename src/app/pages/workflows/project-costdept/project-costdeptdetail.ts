/*
 * Shows the fields of one budget line in a frame whose save and leave events go to
 * ModalLineEditor's methods. The fields write straight into `form`, and `checks` lists what has to
 * be filled in, each with its message.
 */
import { Component } from '@angular/core';
import { FlowDate, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowMoney } from '../../../forms/flow-money';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Answer } from '../../../lists/answer';
import { Check } from '../../../models/checks';
import { isThere } from '../../../models/codes';
import { CostLine } from './cost-line';

/** Edits one line of a division's budget. */
@Component({
  selector: 'page-project-costdeptdetail',
  imports: [FlowChoice, FlowDate, FlowMoney, FlowText, LineFrame],
  template: `
    <line-frame title="事业部预算明细信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      <flow-choice
        label="服务项目"
        valueKey="service_category"
        textKey="service_category_name"
        required
        [options]="service_category_type"
        [(value)]="form.service_category"
      />
      <flow-money label="金额(单位:元)" required [(value)]="form.money" />
      <flow-date label="时间" required from="2016-01-01" [(value)]="form.cost_time" />
      <flow-text label="支付条件" required [(value)]="form.pay_terms" />
      <flow-choice
        label="成本类型"
        textKey="name"
        required
        [options]="cost_descriptionOptions"
        [(value)]="form.cost_description"
      />
      <flow-text label="供应商/描述" [(value)]="form.context" />
    </line-frame>
  `,
})
export class projectCostdeptdetailPage extends ModalLineEditor<CostLine> {
  /**
   * This and `cost_descriptionOptions` bear the names of the members of `choices` in
   * projectCostdeptPage, which are handed on as the editor's inputs; a renaming must be done in
   * both.
   */
  service_category_type: object[] = [];
  /**
   * Takes an Answer as well as an array, because the cost types may still be on their way when the
   * editor opens.
   */
  cost_descriptionOptions: object[] | Answer<object[]> = [];

  /**
   * Codes and money are tested by `isThere`, plain texts are named by their member. `context` has
   * neither a check nor a `required` mark, so it may stay empty.
   */
  readonly checks: Check<CostLine>[] = [
    [({ service_category }) => isThere(service_category), '请填写服务项目!'],
    [({ money }) => isThere(money), '请填写金额!'],
    ['cost_time', '请填写时间!'],
    ['pay_terms', '请填写支付条件!'],
    [({ cost_description }) => isThere(cost_description), '请填写成本类型!'],
  ];
}
