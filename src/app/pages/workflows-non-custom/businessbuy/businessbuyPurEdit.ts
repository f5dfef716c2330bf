import { Component } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { PricedLineEditor } from '../../../forms/priced-line-editor';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { Check } from '../../../models/checks';
import { OrderLine } from './purchase-request';

const TYPED = { column: 'purEdit', required: true };
const NUMBER = { ...TYPED, kind: 'number' } as const;

/** Edits what is ordered. */
@Component({
  selector: 'page-businessbuy-pur-edit',
  imports: [LineFrame, RecordRows],
  template: `
    <line-frame
      title="明细数据"
      [editable]="!!isEdit['purEdit']"
      (save)="saveCurrentForm()"
      (leave)="dismiss()"
    >
      <record-rows [rows]="rows" [record]="form" (changed)="calcTotal($event)" />
    </line-frame>
  `,
})
export class businessbuyPurEditPage extends PricedLineEditor<OrderLine> {
  isEdit: Record<string, boolean> = {};

  readonly rows: RecordRow<OrderLine>[] = [
    ['规格型号', 'productModel', TYPED],
    ['描述', 'productName', TYPED],
    ['请购详细配置', 'detailedConfig', { ...TYPED, kind: 'area' }],
    ['采购单价', 'univalence', NUMBER],
    ['数量', 'qty', NUMBER],
    money('采购总价', 'total'),
    ['推荐厂商', 'brand', TYPED],
    ['联系方式', 'contactInfo', TYPED],
    ['账期(天)', 'accountPeriod', TYPED],
    ['保修期(月)', 'qualityAssurance', TYPED],
  ];
  readonly checks: Check<OrderLine>[] = [
    ['productModel', '请输入规格型号!'],
    ['productName', '请输入描述!'],
    ['detailedConfig', '请输入请购详细配置!'],
    ['univalence', '请输入采购单价!'],
    ['qty', '请输入数量!'],
    ['brand', '请输入推荐供应商!', '', '推荐厂商'],
    ['contactInfo', '请输入联系方式!'],
    ['accountPeriod', '请输入账期(天)!'],
    ['qualityAssurance', '请输入保修期(月)!'],
  ];
}
