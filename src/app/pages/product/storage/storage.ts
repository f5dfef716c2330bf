import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { InventoryItem } from '../../../models/products/inventory';
import { PageReply } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ProductLookups } from '../product-lookups';
import { ProductSearch } from '../product-search';
import { ANY, START, StorageFilters } from './storage-filters';

const API_INVENTORY_LIST = '/api/v1/mproduct/inventoryList';

const LINES: RecordText<InventoryItem>[][] = [
  [
    ['产品代号:', 'm_product_name', 'red'],
    ['备件状态:', 'testresult'],
  ],
  [
    ['序列号:', 'sn'],
    ['', 'm_warehouse_name'],
    ['', 'm_locator_name'],
  ],
  [['产品描述:', 'product_description']],
  [
    ['采购到货日期:', 'datepostr'],
    ['测试日期:', 'tested'],
  ],
];

/** What lies in the warehouses now. Nothing is asked before the user searches. */
@Component({
  selector: 'page-storage',
  imports: [PAGE_PARTS, PagedRows, ProductSearch, RecordLines],
  templateUrl: './storage.html',
  styleUrl: '../product-row.scss',
})
export class StoragePage {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);

  readonly list = new PagedList(
    20,
    (page, filter) =>
      this.erp.getCommonUrlInfo<PageReply<InventoryItem>>(API_INVENTORY_LIST, {
        ...filter,
        ...page,
      }),
    { ...START },
  );
  /** The rows of parts inside others may be left out, too. */
  readonly ALL = { ...ANY, isshowBOM: START.isshowBOM };
  readonly filters = new StorageFilters(inject(ProductLookups));
  readonly lines = LINES;

  reset() {
    Object.assign(this.list.filter, { pname: '' }, ANY);
    this.filters.cleared();
  }

  gotoStorageInfo(info: InventoryItem) {
    void this.stack.push('StorageDetailPage', { info });
  }
}
