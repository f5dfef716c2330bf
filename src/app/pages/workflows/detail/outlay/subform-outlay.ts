import { Component, inject } from '@angular/core';
import { ASKED, RecordLine, RecordLineEditor } from '../../../../forms/record-line-editor';
import { RecordRow } from '../../../../forms/record-rows';
import { LocationcodeSelection, OUTLAY_TYPES, OutlayDetail } from '../../../../models/outlay';
import { PageStack } from '../../../../navigation/page-stack';

/** Edits one expense of a reimbursement. */
@Component({
  selector: 'page-subform-outlay',
  imports: [RecordLine],
  template: '<record-line [editor]="this" />',
})
export class SubformOutlayPage extends RecordLineEditor<OutlayDetail> {
  private readonly pages = inject(PageStack);
  readonly title = '报销明细信息';
  readonly rows: RecordRow<OutlayDetail>[] = [
    ['费用产生日期', 'outlay_date', { ...ASKED, kind: 'date' }],
    [
      '项目号',
      'project_num',
      {
        ...ASKED,
        kind: 'pick',
        when: ({ outlay_date }) => outlay_date,
        pick: () => this.selectLocation(),
      },
    ],
    ['报销类型', 'outlay_type', { ...ASKED, options: OUTLAY_TYPES }],
    ['报销金额', 'outlay_money', { ...ASKED, kind: 'money' }],
    ['发票数量', 'outlay_qty', { ...ASKED, kind: 'count' }],
    ['备注', 'description', { ...ASKED, kind: 'area', placeholder: '备注' }],
  ];

  private selectLocation() {
    void this.pages.push('LocationcodeSelectorPage', {
      time: this.form.outlay_date,
      h_people_id: this.instance.h_people_id,
      callback: async (selection: LocationcodeSelection) => this.changeProject(selection),
    });
  }

  private changeProject({ type, id, name }: LocationcodeSelection) {
    this.form.type = type === 'location' ? '0' : '1';
    this.form.n_locationcode_id = id;
    this.form.project_num = name;
  }
}
