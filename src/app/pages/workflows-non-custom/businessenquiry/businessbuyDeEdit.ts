import { Component } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { RecordRow, RecordRows, RowTraits } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { product } from '../../../models/amounts';
import { Check } from '../../../models/checks';
import { EnquiryLine, PURCHASING, SALES, Side, Supplier, sidesOf } from './enquiry';

type Traits = RowTraits<EnquiryLine>;

/** What each side has to fill in. A 0 is an answer here. */
const MISSING: Record<Side, [member: keyof EnquiryLine, message: string][]> = {
  [SALES]: [
    ['productModel', '请输入规格型号!'],
    ['productName', '请输入描述!'],
    ['detailedConfig', '请输入请购详细配置!'],
    ['qty', '请输入数量!'],
    ['salesBpId', '请选择推荐供应商!'],
  ],
  [PURCHASING]: [
    ['univalence', '请输入询价单价!'],
    ['enquiryBpId', '请选择询价确认厂商!'],
    ['accountPeriod', '请输入账期(天)!'],
    ['qualityAssurance', '请输入保修期(月)!'],
  ],
};

/** Edits a line of an enquiry: each side its own part. */
@Component({
  selector: 'page-businessbuy-de-edit',
  imports: [LineFrame, RecordRows],
  template: `
    <line-frame
      title="明细数据"
      [editable]="!!sides.length"
      (save)="saveCurrentForm()"
      (leave)="dismiss()"
    >
      <record-rows [rows]="rows" [record]="form" (changed)="changeTotal($event)" />
    </line-frame>
  `,
})
export class businessbuyDeEditPage extends ModalLineEditor<EnquiryLine> {
  isEdit: Record<string, boolean> = {};
  /** Who can be chosen. */
  bpList: Supplier[] = [];

  private readonly sales = this.openTo(SALES);
  private readonly purchasing = this.openTo(PURCHASING);
  private readonly suppliers: Traits = {
    options: () => this.bpList,
    valueKey: 'wFormBusinessbuyBpId',
    textKey: 'bpName',
  };

  readonly rows: RecordRow<EnquiryLine>[] = [
    ['规格型号', 'productModel', this.sales],
    ['描述', 'productName', this.sales],
    ['请购详细配置', 'detailedConfig', { ...this.sales, kind: 'area' }],
    ['数量', 'qty', { ...this.sales, kind: 'number' }],
    ['推荐厂商', 'salesBpId', { ...this.sales, ...this.suppliers }],
    ['询价单价', 'univalence', { ...this.purchasing, kind: 'number' }],
    money('询价总价', 'total'),
    ['询价确认厂商', 'enquiryBpId', { ...this.purchasing, ...this.suppliers }],
    ['账期(天)', 'accountPeriod', this.purchasing],
    ['保修期(月)', 'qualityAssurance', this.purchasing],
  ];

  get sides() {
    return sidesOf(this.isEdit);
  }

  get checks() {
    return this.sides.flatMap((side) =>
      MISSING[side].map(([member, message]): Check<EnquiryLine> => [
        (line) => String(line[member] ?? '') !== '',
        message,
      ]),
    );
  }

  changeTotal(member: keyof EnquiryLine) {
    const { form } = this;
    if (member === 'qty' || member === 'univalence')
      form.total = product(form.qty, form.univalence);
  }

  private openTo(side: Side): Traits {
    return { required: true, right: () => (this.sides.includes(side) ? FREE : SHOWN) };
  }
}
