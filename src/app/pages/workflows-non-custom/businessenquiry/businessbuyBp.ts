import { Component, OnInit } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { Check } from '../../../models/checks';
import { YES_NO } from '../../../models/codes';
import { Supplier, isOwn, sidesOf } from './enquiry';

const TYPED = { column: 'bpOwner', required: true };

/** Edits a supplier who is asked for a price. */
@Component({
  selector: 'page-businessbuy-bp',
  imports: [LineFrame, RecordRows],
  template: `
    <line-frame
      title="供应商明细数据"
      [editable]="editable"
      (save)="saveCurrentForm()"
      (leave)="dismiss()"
    >
      <record-rows [rows]="rows" [record]="form" />
    </line-frame>
  `,
})
export class businessbuyBpPage extends ModalLineEditor<Supplier> implements OnInit {
  isEdit: Record<string, boolean> = {};

  readonly rows: RecordRow<Supplier>[] = [
    ['供应商名称', 'bpName', TYPED],
    ['是否原厂', 'former', { ...TYPED, options: YES_NO }],
    ['产品', 'productName', { when: ({ productName }) => productName }],
    ['联系人', 'contactPeople', TYPED],
    ['联系方式', 'contactInfo', TYPED],
    ['联系地址', 'contactAddr', TYPED],
    ['备注', 'description', { ...TYPED, kind: 'area' }],
    ['数量', 'salesQty'],
    ['询价数量', 'enquiryQty'],
    money('询价总价', 'enquiryTotal', { red: true }),
  ];
  readonly checks: Check<Supplier>[] = [
    ['bpName', '请输入供应商名称!'],
    ['former', '请选择是否原厂!'],
    ['contactPeople', '请输入联系人!'],
    ['contactInfo', '请输入联系人联系方式!'],
    ['contactAddr', '请输入联系地址!'],
    ['description', '请输入备注!'],
  ];

  /** A supplier belongs to the side that first opens it, and stays there. */
  override ngOnInit() {
    const { form } = this;
    const [side] = sidesOf(this.isEdit);
    if (side && String(form.bpOwner ?? '') === '') form.bpOwner = side;
    super.ngOnInit();
  }

  get editable() {
    return isOwn(this.form, sidesOf(this.isEdit));
  }
}
