import { Component, inject } from '@angular/core';
import { FlowArea, FlowDate, FlowPick, FlowText } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { FlowMoney } from '../../../../forms/flow-money';
import { LineFrame } from '../../../../forms/line-frame';
import { RequiredMembers } from '../../../../forms/plain-record';
import { RecordLineEditor } from '../../../../forms/record-line-editor';
import { Answer } from '../../../../lists/answer';
import { DeptPayDetail, PayOption } from '../../../../models/department-pay';
import { DialogField, DialogRow } from '../../../../models/dialog';
import { PageStack } from '../../../../navigation/page-stack';

/** Edits what one project pays. */
@Component({
  selector: 'page-department-pay-detail',
  imports: [FlowArea, FlowChoice, FlowDate, FlowMoney, FlowPick, FlowText, LineFrame],
  templateUrl: './department-pay-detail.html',
})
export class DepartmentPayDetailPage extends RecordLineEditor<DeptPayDetail> {
  private readonly pages = inject(PageStack);
  /** The expense types. */
  options: PayOption[] | Answer<PayOption[]> = [];
  readonly validOptions = new RequiredMembers(
    'billdate',
    'project_num',
    'paytype',
    'pay',
    'payinvoice',
  );

  selectLocation() {
    const field: DialogField = {
      label: '付款对象',
      dialogurl: 'api/v1/workflow/deptpay/projectInfo',
      dialogSearches: [{ name: '项目号/客户名', sql: 'title', value: '' }],
    };
    const callback = async (row: DialogRow) => this.changeLocation(row);
    void this.pages.push('DialogSelectorPage', { field, callback });
  }

  /** The list gives no name, and the former project's would be wrong. */
  private changeLocation({ id, title }: DialogRow) {
    Object.assign(this.form, { project_id: id, project_num: title, project_name: '' });
  }
}
