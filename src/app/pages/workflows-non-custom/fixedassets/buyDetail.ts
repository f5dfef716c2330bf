import { Component } from '@angular/core';
import { LineFrame } from '../../../forms/line-frame';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { NUMBER, PurchaseLine, PurchaseLineEditor, TEXT } from './purchaseLine';

/** What somebody needs, with the prices that they expect. */
export interface RequestLine extends PurchaseLine {
  contactInfo: string;
}

/** Edits one line of a purchase request. */
@Component({
  selector: 'page-buy-detail',
  imports: [LineFrame, RecordRows],
  templateUrl: './purchaseLine.html',
})
export class buyDetailPage extends PurchaseLineEditor<RequestLine> {
  readonly title = '请购明细信息';

  readonly rows: RecordRow<RequestLine>[] = [
    ['规格型号', 'specifications', TEXT],
    ['描述', 'assetName', TEXT],
    ['请购详细配置或说明（链接）', 'detailedConfig', TEXT],
    ['预估单价', 'univalence', NUMBER],
    ['数量', 'qty', NUMBER],
    ['预估总价', 'total'],
    ['推荐厂商', 'brand', TEXT],
    ['联系方式', 'contactInfo', TEXT],
    ['账期', 'accountPeriod', TEXT],
    ['质保', 'qualityAssurance', TEXT],
  ];

  readonly lastRequired = 'contactInfo';
}
