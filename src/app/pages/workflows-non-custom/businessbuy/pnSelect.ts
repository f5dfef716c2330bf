import { Component, inject } from '@angular/core';
import { ProductLine } from '../../../components/product-line';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import type { MproductRow } from '../../../models/products/product';
import { PageReply } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_POP_PRODUCTS = '/api/v1/mproduct/popProductList';

/** What the page closes with. */
export type ChosenProduct =
  { operation: 'cancel' } | { operation: 'select'; pn: string; productId: number | string };

/** Chooses a product of the master for a line of a purchase. */
@Component({
  selector: 'page-pn-select',
  imports: [PickList, ProductLine],
  template: `
    <pick-list
      title="选择产品信息"
      placeholder="产品代号/描述"
      cancel="keep"
      close="关闭"
      label="添加"
      emptyTap="alerts-anytime"
      missing="请选择产品"
      [list]="list"
      (confirm)="choose($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row><product-line [product]="row" /></ng-template>
    </pick-list>
  `,
})
export class PnSelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenProduct>>(ModalPage);

  /** Products that are not offered, by their ids. */
  notids = '';

  readonly list = new PagedList<MproductRow>(
    20,
    ({ posStart, count }, keyword) =>
      this.erp.getCommonUrlInfo<PageReply<MproductRow>>(API_POP_PRODUCTS, {
        keyword: keyword.toUpperCase(),
        posStart,
        count,
        notids: this.notids,
        type: '1',
        parentid: '-1',
      }),
    '',
  );

  choose({ name, m_product_id }: MproductRow) {
    void this.page.close({ operation: 'select', pn: name, productId: m_product_id });
  }
}
