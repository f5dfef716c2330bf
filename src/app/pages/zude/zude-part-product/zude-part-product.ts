import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { Refusal, ServerReply, refusalIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { ZudeProvider } from '../../../providers/zude/zude-provider';

const API_OPER_FIND_PRODUCT = '/api/v1/part/findProductByPn';

interface ProductRow {
  m_product_id: Code;
  pn: string;
  brand?: string;
  category?: string;
  subcategory?: string;
  description?: string;
}

interface ProductReply extends ServerReply {
  project?: ProductRow[];
  error?: string;
}

/** Chooses the product of the part that goes back, by its whole PN. */
@Component({
  selector: 'page-zude-part-product',
  imports: [PickList],
  template: `
    <pick-list
      waits
      anew
      title="选择返回的备件"
      placeholder="请输入完整的PN"
      cancel="keep"
      empty="没有这个PN的产品，请核实是否完整"
      [list]="list"
      (confirm)="selectProduct($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <strong>产品名:{{ row.pn }}&nbsp;&nbsp;品牌:{{ row.brand }}</strong>
        <small>大类:{{ row.category }}&nbsp;&nbsp;小类:{{ row.subcategory }}</small>
        <small>描述:{{ row.description }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class ZudePartProductPage {
  private readonly zude = inject(ZudeProvider);
  readonly page = inject<ModalPage<object>>(ModalPage);
  lgstcs_part_id: Code = '';

  /** All of them come at once. */
  readonly list: PagedList<ProductRow> = new PagedList<ProductRow>(
    Infinity,
    async (_page, typed) => {
      // What was found for another text can't be chosen.
      this.list.clear();
      const query = { pn: typed.replace('+', '^^'), lgstcs_part_id: this.lgstcs_part_id };
      const reply = await this.zude.getCommonUrlInfo<ProductReply>(API_OPER_FIND_PRODUCT, query);
      if (!reply || refusalIn(reply)) throw new Refusal(`查询失败${reply?.error ?? ''}`);
      return { rows: reply.project };
    },
    '',
  );

  selectProduct({ m_product_id, pn }: ProductRow) {
    void this.page.close({ operation: 'select', product_ID: String(m_product_id), pn });
  }
}
