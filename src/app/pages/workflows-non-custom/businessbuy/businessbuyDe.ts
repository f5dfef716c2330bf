import { Component, inject } from '@angular/core';
import { FlowText } from '../../../forms/field-rows';
import { LineFrame } from '../../../forms/line-frame';
import { ModalLineEditor } from '../../../forms/modal-line-editor';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { money } from '../../../forms/shown-rows';
import { Check } from '../../../models/checks';
import { ModalPages } from '../../../navigation/modal-pages';
import type { ChosenProduct } from './pnSelect';
import { RequestLine } from './purchase-request';

/** Shows what an applicant wants, and has somebody say which product of the master it is. */
@Component({
  selector: 'page-businessbuy-de',
  imports: [FlowText, LineFrame, RecordRows],
  template: `
    <line-frame
      title="明细数据"
      [editable]="!!isEdit['pn']"
      (save)="saveCurrentForm()"
      (leave)="dismiss()"
    >
      <record-rows [rows]="rows" [record]="form" />
      @if (isView['pn']) {
        <flow-text
          required
          label="采购产品名"
          [value]="form.pn"
          (valueChange)="typeName($event)"
          (pick)="showPnSelect()"
        />
      }
    </line-frame>
  `,
})
export class businessbuyDePage extends ModalLineEditor<RequestLine> {
  private readonly modals = inject(ModalPages);
  isView: Record<string, boolean> = {};
  isEdit: Record<string, boolean> = {};

  readonly rows: RecordRow<RequestLine>[] = [
    ['规格型号', 'productModel'],
    ['描述', 'productName'],
    ['请购详细配置', 'detailedConfig'],
    money('预估单价', 'univalence'),
    ['数量', 'qty'],
    money('预估总价', 'total'),
    ['推荐厂商', 'brand'],
    ['联系方式', 'contactInfo'],
    ['账期', 'accountPeriod'],
    ['质保', 'qualityAssurance'],
    ['已付款比率', 'paymentPercentage'],
  ];
  readonly checks: Check<RequestLine>[] = [['pn', '请选择产品!']];

  /** A typed name is no longer that of the product that was chosen. */
  typeName(pn: unknown) {
    Object.assign(this.form, { pn, productId: '' });
  }

  async showPnSelect() {
    const notids = String(this.form.productId || '');
    const chosen = await this.modals.open<ChosenProduct>('PnSelectPage', { notids });
    if (chosen?.operation !== 'select') return;
    this.form.pn = chosen.pn;
    this.form.productId = chosen.productId;
  }
}
