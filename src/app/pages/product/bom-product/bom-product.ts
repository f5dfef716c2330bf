import { Component, OnInit, inject } from '@angular/core';
import { ProductLine } from '../../../components/product-line';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RowButton, RowButtons } from '../../../lists/row-buttons';
import { TickAll } from '../../../lists/tick-all';
import { TickRow } from '../../../lists/tick-row';
import { Ticks } from '../../../lists/ticks';
import { same } from '../../../models/codes';
import { APPROVED, MproductRow, UNREVIEWED } from '../../../models/products/product';
import { PageReply, ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { ProductFilters, REVIEW_FILTER, anyProduct, inCapitals } from '../product-filters';
import { PRODUCT_LINES, STATE_NOTES } from '../product-lines';
import { ProductLookups } from '../product-lookups';
import { ProductSearch } from '../product-search';

const API = '/api/v1/mproduct';
const ANY = anyProduct('check');

const approved = ({ isverified2 }: MproductRow) => isverified2 === APPROVED;
const isOpen = (row: MproductRow) => !approved(row);
const isSame = (one: MproductRow, other: MproductRow) => same(one.m_product_id, other.m_product_id);

/** What can be done with one product … */
const ROW_BUTTONS: RowButton<MproductRow>[] = [
  ['新建', 'create'],
  ['修改', 'update', isOpen],
  ['删除', 'delete', isOpen],
  ['审核', 'verify', isOpen],
  ['取消审核', 'withdraw', approved],
  ['多选', 'several'],
];

/** … and while several are being ticked. */
const TICKING_BUTTONS: RowButton<MproductRow>[] = [
  ['新建', 'create'],
  ['查看', 'view'],
  ['修改', 'update', isOpen],
  ['取消多选', 'several'],
];

/** With several products at once: what is said when none is ticked, and which state forbids it. */
const FOR_SEVERAL = {
  delete: ['请选择需要删除的商品!', APPROVED, '产品审核已通过,不可以删除!'],
  verify: ['请选择需要审核的商品!', APPROVED, '产品审核已通过,不可以再审核!'],
  withdraw: ['请选择需要取消审核的商品!', UNREVIEWED, '产品尚未审核过,请先进行审核!'],
};

/** The product master: searched, extended, reviewed, and the way to what products have to do with each other. */
@Component({
  selector: 'page-bom-product',
  imports: [PAGE_PARTS, PagedRows, ProductLine, ProductSearch, RowButtons, TickAll, TickRow],
  templateUrl: './bom-product.html',
  styleUrls: ['../product-row.scss', './bom-product.scss'],
  providers: [PageActions],
})
export class BomProductPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  private readonly lookups = inject(ProductLookups);
  private readonly actions = inject(PageActions);

  /** The products to which the list is restricted, until the user searches. */
  inids = '';

  readonly list = new PagedList(
    20,
    (page, { inids, ...filter }) => {
      const query = { ...inCapitals(filter), ...page, inids, notid: '' };
      return this.erp.getCommonUrlInfo<PageReply<MproductRow>>(`${API}/list`, query);
    },
    { pname: '', ...ANY, inids: '' },
  );
  readonly ANY = ANY;
  readonly filters = new ProductFilters(this.lookups, REVIEW_FILTER);

  multiSelect = false;
  readonly ticks = new Ticks<MproductRow>(
    () => this.list.rows,
    'selected',
    undefined,
    'm_product_id',
  );
  /** Whoever has this menu may change the relations of approved products. */
  private readonly menus = this.lookups.list('searchAccess', { menuName: '产品关系管理' });

  readonly lines = PRODUCT_LINES;
  readonly notes = STATE_NOTES;

  get buttons() {
    return this.multiSelect ? TICKING_BUTTONS : ROW_BUTTONS;
  }

  ngOnInit() {
    this.list.filter.inids = this.inids;
    void this.menus.ask();
  }

  ionViewWillEnter() {
    this.ticks.clear();
    void this.list.renew();
  }

  search() {
    this.list.filter.inids = '';
    this.reload();
  }

  clearFilters() {
    Object.assign(this.list.filter, { pname: '' }, ANY);
    this.filters.changed('category');
  }

  async view(product: MproductRow) {
    const editable = approved(product) && !!(await this.actions.need(this.menus))?.length;
    void this.stack.push('MproductInfoPage', { product_info: product, editable });
  }

  act(action: string, product: MproductRow) {
    if (action === 'several') this.multiSelect = !this.multiSelect;
    else if (action === 'view') void this.view(product);
    else if (action === 'create' || action === 'update') {
      const operation = action === 'create' ? 'new' : 'update';
      void this.stack.push('MproductAddPage', {
        productInfo: product,
        operation,
        saved: (row: MproductRow) => this.list.change((shown) => isSame(shown, row), row),
      });
    } else void this.decide(action as keyof typeof FOR_SEVERAL, [product]);
  }

  actOnTicked(action: keyof typeof FOR_SEVERAL) {
    const { ticked } = this.ticks;
    const [none, state, refusal] = FOR_SEVERAL[action];
    if (!ticked.length) this.actions.alert(none);
    else if (ticked.some(({ isverified2 }) => isverified2 === state)) this.actions.alert(refusal);
    else void this.decide(action, ticked);
  }

  private async decide(action: keyof typeof FOR_SEVERAL, products: MproductRow[]) {
    const m_product_ids = products.map(({ m_product_id }) => m_product_id).join();
    if (action === 'delete') return this.delete(m_product_ids);
    if (action === 'withdraw' && !(await this.mayWithdraw(products[0]))) return;
    const word = action === 'verify' ? '审核' : '取消审核';
    await this.stack.push('VerifyProductPage', {
      url: `${API}/verify?${new URLSearchParams({ m_product_ids })}`,
      title: `产品信息${word}`,
      action: word,
      decided: (isverified2: string) =>
        this.list.change((row) => products.some((one) => isSame(one, row)), { isverified2 }),
    });
  }

  private async delete(m_product_ids: string) {
    if (!(await this.actions.confirm('是否删除？'))) return;
    const request = () =>
      this.erp.postCommonUrlInfo<ServerReply>(`${API}/delete`, '', { m_product_ids });
    const texts = { done: '操作成功' };
    if (await this.actions.send(request, texts)) this.reload();
    // It may be done all the same.
    else void this.list.renew();
  }

  private reload() {
    this.ticks.clear();
    void this.list.reload();
  }

  /** Other products may be made of it. Of several, only the first one is looked up. */
  private async mayWithdraw({ m_product_id: id }: MproductRow) {
    const reply = await this.actions.once(
      () => this.erp.getCommonUrlInfo<ServerReply>(`${API}/checkBomInfo`, { id }),
      () => undefined,
    );
    if (!reply) return false;
    return Number(reply.result) !== 2 || this.actions.confirm('产品关系中有定义,是否继续？');
  }

  /** No control leads there yet. */
  replaceProducts(products = this.ticks.ticked) {
    if (!products.length) return this.actions.alert('请选择需要替换的商品!');
    void this.stack.push('MproductReplacePage', {
      m_product_ids: products.map(({ m_product_id }) => m_product_id).join(),
      product_names: products.map(({ name }) => name).join('@@##$$'),
    });
  }
}
