import { Component, inject } from '@angular/core';
import { ProductLine } from '../../../components/product-line';
import { RecordRows } from '../../../forms/record-rows';
import { FilterButton } from '../../../lists/filter-button';
import { FilterMenu } from '../../../lists/filter-menu';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { MproductRow } from '../../../models/products/product';
import { PageReply } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ProductFilters, REVIEW_FILTER, anyProduct, inCapitals } from '../product-filters';
import { DATED_LINES, STATE_NOTES } from '../product-lines';
import { ProductLookups } from '../product-lookups';

const API_MPRODUCT_LIST = '/api/v1/mproduct/list';
const ANY = anyProduct('check');

/** Chooses the product that takes the place of others. */
@Component({
  selector: 'page-mproduct-replace',
  imports: [FilterButton, FilterMenu, PAGE_PARTS, PickList, ProductLine, RecordRows],
  templateUrl: './mproduct-replace.html',
})
export class MproductReplacePage {
  private readonly erp = inject(WorkflowProvider);
  readonly stack = inject(PageStack);

  /** The products to be replaced, parted by commas, and their codes. */
  m_product_ids = '';
  product_names = '';

  readonly list = new PagedList(
    20,
    (page, filter) =>
      this.erp.getCommonUrlInfo<PageReply<MproductRow>>(API_MPRODUCT_LIST, {
        ...inCapitals(filter),
        ...page,
        notid: this.m_product_ids,
      }),
    { pname: '', ...ANY },
  );
  readonly ANY = ANY;
  readonly filters = new ProductFilters(inject(ProductLookups), REVIEW_FILTER);
  filtering = false;
  readonly lines = DATED_LINES;
  readonly notes = STATE_NOTES;

  ionViewWillEnter() {
    if (this.list.touched) void this.list.renew();
  }

  clearFilters() {
    Object.assign(this.list.filter, { pname: '' }, ANY);
    this.filters.changed('category');
  }

  select({ m_product_id, name }: MproductRow) {
    const { m_product_ids, product_names } = this;
    void this.stack.push('MproductReplace2Page', {
      m_product_ids,
      product_names,
      replace_product_id: m_product_id,
      replace_product_name: name,
    });
  }
}
