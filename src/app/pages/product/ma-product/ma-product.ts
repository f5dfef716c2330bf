import { Component, inject } from '@angular/core';
import { ProductLine } from '../../../components/product-line';
import { ListTab, ListTabs } from '../../../lists/list-tabs';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordText } from '../../../lists/record-lines';
import { TickAll } from '../../../lists/tick-all';
import { TickRow } from '../../../lists/tick-row';
import { Ticks } from '../../../lists/ticks';
import { MproductRow } from '../../../models/products/product';
import { PageReply, ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ProductFilters, anyProduct, choiceOf, inCapitals } from '../product-filters';
import { ProductLookups } from '../product-lookups';
import { ProductSearch } from '../product-search';

const API = '/api/v1/mproduct';
const ANY = anyProduct('price_type');

type PricedFilter = typeof ANY & { pname: string };

interface Segment extends ListTab<PagedList<MproductRow, PricedFilter>> {
  ticks: Ticks<MproductRow>;
}

const LINES: RecordText<MproductRow>[][] = [
  [
    ['', 'bandname'],
    ['', 'description'],
  ],
];

/** By which price type maintenance is offered for products. */
@Component({
  selector: 'page-ma-product',
  imports: [ListTabs, PAGE_PARTS, PagedRows, ProductLine, ProductSearch, TickAll, TickRow],
  templateUrl: './ma-product.html',
  providers: [PageActions],
})
export class MaProductPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  private readonly actions = inject(PageActions);

  private readonly priceTypes = inject(ProductLookups).priceTypes();
  readonly ANY = ANY;
  readonly filters = new ProductFilters<PricedFilter>(inject(ProductLookups), [
    '产品报价类别',
    'price_type',
    choiceOf(this.priceTypes),
  ]);

  readonly tabs = [this.segment('notSetting', '未设置', 0), this.segment('setted', '已设置', 1)];
  curStatus = 'notSetting';

  readonly lines = LINES;
  readonly notes: (keyof MproductRow & string)[] = [
    'm_product_category_name',
    'm_product_subcategory_name',
    'sku_str',
    'producttype',
    'kindName',
    'price_type_name',
  ];

  constructor() {
    void this.priceTypes.ask();
  }

  get current() {
    return this.tabs.find(({ value }) => value === this.curStatus)!;
  }

  ionViewWillEnter() {
    this.current.ticks.clear();
    void this.current.list.renew();
  }

  segmentChanged() {
    this.current.ticks.clear();
    this.filters.changed('category');
  }

  reload() {
    const { list, ticks } = this.current;
    ticks.clear();
    void list.reload();
  }

  clearFilters() {
    Object.assign(this.current.list.filter, { pname: '' }, ANY);
  }

  async setPriceType() {
    const ids = this.ticked('设置');
    if (!ids) return;
    const types = await this.actions.need(this.priceTypes);
    if (!types) return;
    const price_type = await this.actions.pick('设置产品报价类别', types, '请选择产品报价类别');
    if (price_type) await this.send('updatePriceType', { ids, price_type, kind: '' });
  }

  async modifyPriceType() {
    const ids = this.ticked('修改');
    if (!ids) return;
    const kindInfo = (await this.actions.need(this.filters.kinds)) ?? [];
    const priceTypeInfo = (await this.actions.need(this.priceTypes)) ?? [];
    void this.stack.push('PriceTypeModifyPage', { ids, kindInfo, priceTypeInfo });
  }

  async deletePriceType() {
    const ids = this.ticked('删除');
    if (ids) await this.send('deletePriceType', { ids });
  }

  /** The ids of what is ticked; without any, the user is told. */
  private ticked(purpose: string) {
    const ids = this.current.ticks.ticked.map(({ m_product_id }) => m_product_id).join();
    if (!ids) this.actions.alert(`请选择需要${purpose}的产品!`);
    return ids;
  }

  private async send(name: string, query: Record<string, string>) {
    const done = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(`${API}/${name}`, '', query),
      { done: '操作成功', as: 'toast' },
    );
    if (done) this.reload();
    // It may be done all the same.
    else void this.current.list.renew();
  }

  private segment(value: string, title: string, type: number): Segment {
    const list = new PagedList<MproductRow, PricedFilter>(
      100,
      (page, filter) => {
        const query = { type, ...inCapitals(filter), ...page };
        return this.erp.getCommonUrlInfo<PageReply<MproductRow>>(`${API}/maProductlist`, query);
      },
      { pname: '', ...ANY },
    );
    const ticks = new Ticks<MproductRow>(() => list.rows, 'selected', undefined, 'm_product_id');
    return { value, title, list, ticks };
  }
}
