import { Component, OnInit } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { LineFrame } from '../../../forms/line-frame';
import { PricedLineEditor } from '../../../forms/priced-line-editor';
import { RecordRow, RecordRows, RowTraits } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { Check } from '../../../models/checks';
import { EnquiryLine, PURCHASING, SALES, SIDES, Side, Supplier, sidesOf } from './enquiry';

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

/** Each side types into its own part and sees the other's. */
function rowsFor(sides: Side[], bpList: Supplier[]): RecordRow<EnquiryLine>[] {
  const [sales, purchasing] = SIDES.map((side): Traits => {
    const right = sides.includes(side) ? FREE : SHOWN;
    return { required: right.edit, right: () => right };
  });
  const suppliers = { options: bpList, valueKey: 'wFormBusinessbuyBpId', textKey: 'bpName' };
  return [
    ['规格型号', 'productModel', sales],
    ['描述', 'productName', sales],
    ['请购详细配置', 'detailedConfig', { ...sales, kind: 'area' }],
    ['数量', 'qty', { ...sales, kind: 'number' }],
    ['推荐厂商', 'salesBpId', { ...sales, ...suppliers }],
    ['询价单价', 'univalence', { ...purchasing, kind: 'number' }],
    money('询价总价', 'total', { red: true }),
    ['询价确认厂商', 'enquiryBpId', { ...purchasing, ...suppliers }],
    ['账期(天)', 'accountPeriod', purchasing],
    ['保修期(月)', 'qualityAssurance', purchasing],
  ];
}

/** Edits a line of an enquiry. */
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
      <record-rows [rows]="rows" [record]="form" (changed)="calcTotal($event)" />
    </line-frame>
  `,
})
export class businessbuyDeEditPage extends PricedLineEditor<EnquiryLine> implements OnInit {
  isEdit: Record<string, boolean> = {};
  /** Who can be chosen. */
  bpList: Supplier[] = [];
  rows: RecordRow<EnquiryLine>[] = [];

  override ngOnInit() {
    super.ngOnInit();
    this.rows = rowsFor(this.sides, this.bpList);
  }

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
}
