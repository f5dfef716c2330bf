/*
 * Edits one line of an asset payment in a modal. The type of purchase decides what is seen: two
 * types show the line with its asset number and serial number to type in, others only a notice.
 * The remaining values are read-only, and the codes among them are turned into names through lists
 * that the payment page hands over when it opens the editor.
 */
import { Component } from '@angular/core';
import { FlowNote, FlowText } from '../../../forms/field-rows';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { Check } from '../../../models/checks';
import { Code, nameOf } from '../../../models/codes';
import { MoneyPipe } from '../../../pipes/money';

/** Something that was bought and is paid now. */
export interface AssetPaymentLine {
  /**
   * The label depends on the type: the same value appears as 规格型号 for a fixed asset and as 产品名称
   * for a former request.
   */
  productModel?: string;
  productName?: string;
  /**
   * A code, which the template shows by its name from assetAttributes.
   */
  attribute?: Code;
  /** The number under which the company keeps it. */
  fixeNumber?: string;
  serialNumber?: string;
  /** The price that was ordered for; `price` stands on the invoice. */
  univalence?: Code;
  price?: Code;
  accountPeriod?: string;
  /** Whoever bears the cost. */
  deptId?: Code;
  invoiceNumber?: string;
  qty?: Code;
  /**
   * Only displayed here and not derived from price and qty; the payment page adds these up for its
   * own sum.
   */
  subTotal?: Code;
}

/** Gives something that was bought its asset number. */
@Component({
  selector: 'page-fixed-assets-pay-detail',
  imports: [FlowNote, FlowText, LineFrame, MoneyPipe],
  template: `
    @let isAsset = fixedassetsType === '固定资产';
    <line-frame title="报销明细信息" editable (save)="saveCurrentForm()" (leave)="dismiss()">
      @if (isAsset || fixedassetsType === '历史请购') {
        <flow-note [label]="isAsset ? '规格型号' : '产品名称'" [value]="form.productModel" />
        <flow-note [label]="isAsset ? '描述' : '型号'" [value]="form.productName" />
        <flow-note label="资产属性" [value]="getAssetattributesName(form.attribute)" />
        <flow-text label="资产编号" required [(value)]="form.fixeNumber" />
        <flow-text label="序列号" [(value)]="form.serialNumber" />
        @if (isAsset) {
          <flow-note label="采购单价" [value]="form.univalence | money" />
          <flow-note label="账期" [value]="form.accountPeriod" />
        }
        <flow-note label="费用挂靠部门" [value]="getHorgInfoName(form.deptId)" />
        <flow-note label="发票号" [value]="form.invoiceNumber" />
        <flow-note label="单价" [value]="form.price | money" />
        <flow-note label="数量" [value]="form.qty" />
        <flow-note label="小计" [value]="form.subTotal | money" />
      } @else {
        <p class="list-end">该采购类型没有需要填写的资产信息</p>
      }
    </line-frame>
  `,
})
export class fixedAssetsPayDetailPage extends ModalLineEditor<AssetPaymentLine> {
  /**
   * Empty until the opener fills it, as are assetAttributes and fixedassetsType, so a new opener
   * has to pass all three.
   */
  horgInfos: { h_org_id: Code; name: string }[] = [];
  assetAttributes: { value: Code; name: string }[] = [];
  /**
   * Compared with literal Chinese names in the template. With the empty default no asset fields
   * are drawn.
   */
  fixedassetsType = '';

  /**
   * The serial number can be typed in as well, but may stay empty.
   */
  readonly checks: Check<AssetPaymentLine>[] = [['fixeNumber', '请填写资产编号!']];

  getHorgInfoName(deptId?: Code) {
    return nameOf(deptId, this.horgInfos, 'h_org_id', 'name');
  }

  getAssetattributesName(attribute?: Code) {
    return nameOf(attribute, this.assetAttributes, 'value', 'name');
  }
}
