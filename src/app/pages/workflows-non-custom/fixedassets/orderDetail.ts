/*
 * Describes an order line and the modal page that edits it. The rows feed both the shared template
 * and the inherited checks, which take the labels of their messages from them, so renaming a label
 * also renames its complaint.
 */
import { Component } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Code } from '../../../models/codes';
import { NUMBER, PurchaseLine, PurchaseLineEditor, TEXT } from './purchaseLine';

/** What was ordered for a request. */
export interface OrderLine extends PurchaseLine {
  /** How much of it is paid. */
  paymentPercentage?: Code;
  description: string;
}

/** Edits one line of a purchase order. */
@Component({
  selector: 'page-order-detail',
  imports: [LineFrame, RecordRows],
  templateUrl: './purchaseLine.html',
})
export class orderDetailPage extends PurchaseLineEditor<OrderLine> {
  readonly title = '报销明细信息';

  readonly rows: RecordRow<OrderLine>[] = [
    ['规格型号', 'specifications', TEXT],
    ['描述', 'assetName', TEXT],
    ['请购详细配置或说明', 'detailedConfig', TEXT],
    ['采购单价', 'univalence', NUMBER],
    ['数量', 'qty', NUMBER],
    ['采购总价', 'total'],
    ['供应商', 'brand', TEXT],
    ['账期', 'accountPeriod', TEXT],
    ['质保', 'qualityAssurance', TEXT],
    ['已付款百分比', 'paymentPercentage'],
    ['备注', 'description', TEXT],
  ];

  /**
   * Asked for after the shared members. It must have an entry in rows, or looking up its label
   * would throw.
   */
  readonly lastRequired = 'description';
}
