import { Component, OnInit, inject } from '@angular/core';
import { ProductLine } from '../../../components/product-line';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { Code } from '../../../models/codes';
import { MproductRow } from '../../../models/products/product';
import { rowsIn } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_SHOW_DETAIL = '/api/v1/mproduct/showDetail';

/** The equivalents ("g") or the substitutes of a product. */
@Component({
  selector: 'page-mproduct-show-detail',
  imports: [PAGE_PARTS, PagedRows, ProductLine],
  template: `
    <title-bar title="{{ name }}{{ type === 'g' ? '等价产品信息' : '替换产品信息' }}" />
    <paged-rows [list]="list" [empty]="type === 'g' ? '没有等价产品' : '没有替换产品'">
      <ng-template let-product>
        <div class="product"><product-line [product]="product" [notes]="notes" /></div>
      </ng-template>
    </paged-rows>
  `,
  styleUrl: '../product-row.scss',
})
export class MproductShowDetailPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  m_product_id: Code = '';
  name = '';
  type = '';

  readonly notes: (keyof MproductRow & string)[] = [
    'm_product_category_name',
    'm_product_subcategory_name',
    'sku_str',
    'isverified2',
  ];
  /** The server answers with all of them at once. */
  readonly list = new PagedList(
    Infinity,
    async () => {
      const { type, m_product_id } = this;
      const query = { type, m_product_id, isview: 'N' };
      return rowsIn(await this.erp.getCommonUrlInfo<MproductRow[]>(API_SHOW_DETAIL, query));
    },
    '',
  );

  ngOnInit() {
    void this.list.reload();
  }
}
