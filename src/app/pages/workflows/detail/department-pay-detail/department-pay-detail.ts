import { Component, inject } from '@angular/core';
import { ASKED, OPEN, RecordLine, RecordLineEditor } from '../../../../forms/record-line-editor';
import { RecordRow } from '../../../../forms/record-rows';
import { Answer } from '../../../../lists/answer';
import { DeptPayDetail, PayOption } from '../../../../models/department-pay';
import { DialogField, DialogRow } from '../../../../models/dialog';
import { PageStack } from '../../../../navigation/page-stack';

/** Edits what one project pays. */
@Component({
  selector: 'page-department-pay-detail',
  imports: [RecordLine],
  template: '<record-line [editor]="this" />',
})
export class DepartmentPayDetailPage extends RecordLineEditor<DeptPayDetail> {
  private readonly pages = inject(PageStack);
  /** The expense types. */
  options: PayOption[] | Answer<PayOption[]> = [];
  readonly title = '项目明细';
  readonly rows: RecordRow<DeptPayDetail>[] = [
    ['费用产生日期', 'billdate', { ...ASKED, kind: 'date' }],
    ['项目号', 'project_num', { ...ASKED, kind: 'pick', pick: () => this.selectLocation() }],
    ['费用类型', 'paytype', { ...ASKED, options: () => this.options, textKey: 'name' }],
    ['付款金额', 'pay', { ...ASKED, kind: 'money' }],
    ['发票数量', 'payinvoice', { ...ASKED, kind: 'count' }],
    ['备注', 'remark', { ...OPEN, kind: 'area', placeholder: '备注' }],
  ];

  private selectLocation() {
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
