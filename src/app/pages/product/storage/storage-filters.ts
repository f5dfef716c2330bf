import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { Code, same } from '../../../models/codes';
import { ProductCategory, SKUS, ValueName } from '../../../models/products/product';
import { Categories, ProductLookups } from '../../../providers/products/product-lookups';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { choiceOf, typed } from '../product-filters';

/** What can be emptied … */
export const EMPTY = {
  pname: '',
  settled: '',
  WAREHOUSEID: '' as Code,
  locatorid: '' as Code,
  brand: '',
  FTYPID: '' as Code,
  STYPID: '' as Code,
  NAMETYPE: '',
  ASSETNO: '',
  KQUALTITY: '',
  S_INVOICE_TYPE: '',
  S_ASSET_TYPE: '',
  FROMUPDATED: '',
  TOUPDATED: '',
  FROMDATE: '',
  TODATE: '',
  FROMXDATE: '',
  TOXDATE: '',
  desc: '',
  nd: '',
};

/** … and what always says yes or no. */
export const START = { isshowBOM: 'Y', showUserBad: 'N', ...EMPTY };

type StockFilter = typeof START;

interface Locator {
  m_locator_id: Code;
  x: Code;
  y: Code;
  z: Code;
}

const included: RowTraits<StockFilter> = choiceOf(
  [
    { value: 'Y', name: '包括' },
    { value: 'N', name: '不包括' },
  ],
  { none: undefined },
);

/** The texts travel as they are. */
const SETTLED = [
  { value: "'1','Y'", name: '已结算' },
  { value: "'0','N'", name: '待结算' },
];

/** The filter menu of the stock query, with the lists from which is chosen. */
export class StorageFilters {
  private categories?: Categories;
  private subcategories: ProductCategory[] = [];
  private warehouses?: { m_warehouse_id: Code; name: string }[];
  private qualities?: ValueName[];
  private invoices?: ValueName[];
  private assets?: ValueName[];
  private locators: ValueName[] = [];
  private warehouse: Code = '';
  private readonly askedLocators = new Answer(() =>
    this.erp.getCommonUrlInfo<Locator[]>('/api/v1/mproduct/LocatorInfo', {
      m_warehouse_id: this.warehouse,
    }),
  );

  readonly rows: RecordRow<StockFilter>[];

  constructor(
    lookups: ProductLookups,
    private readonly erp: WorkflowProvider,
  ) {
    void lookups.categories().then((rows) => (this.categories = rows));
    void lookups
      .list<{ m_warehouse_id: Code; name: string }>('initWareHouseInfo', { orgid: -1 })
      .then((rows) => (this.warehouses = rows));
    void lookups.list<ValueName>('QualtyInfo').then((rows) => (this.qualities = rows));
    void lookups.list<ValueName>('invoiceTypeInfo').then((rows) => (this.invoices = rows));
    void lookups.list<ValueName>('assetTypeInfo').then((rows) => (this.assets = rows));

    const one = (options: RowTraits<StockFilter>['options'], valueKey = 'value') =>
      choiceOf(options, { valueKey, none: '' });
    const day = typed<StockFilter>({ kind: 'date', from: '2010-01-01' });
    const area = typed<StockFilter>({ kind: 'area' });
    this.rows = [
      ['产品代号', 'pname', typed()],
      ['包括子备件', 'isshowBOM', included],
      ['包括用户坏件', 'showUserBad', included],
      ['状态', 'settled', one(SETTLED)],
      ['库房', 'WAREHOUSEID', one(() => this.warehouses, 'm_warehouse_id')],
      ['库位', 'locatorid', one(() => this.locators)],
      ['品牌', 'brand', one(() => this.categories?.brands, 'id')],
      ['大类', 'FTYPID', one(() => this.categories?.categories, 'id')],
      ['小类', 'STYPID', one(() => this.subcategories, 'id')],
      ['识别码', 'NAMETYPE', one(SKUS)],
      ['资产编号', 'ASSETNO', typed()],
      ['产品成色', 'KQUALTITY', one(() => this.qualities)],
      ['发票类型', 'S_INVOICE_TYPE', one(() => this.invoices)],
      ['资产类型', 'S_ASSET_TYPE', one(() => this.assets)],
      ['备件更新开始时间', 'FROMUPDATED', day],
      ['备件更新结束时间', 'TOUPDATED', day],
      ['采购到货开始时间', 'FROMDATE', day],
      ['采购到货结束时间', 'TODATE', day],
      ['报修开始日期', 'FROMXDATE', day],
      ['报修结束日期', 'TOXDATE', day],
      ['产品描述', 'desc', area],
      ['备件说明', 'nd', area],
    ];
  }

  /** Other choices follow; what was chosen among them stays. */
  changed(member: string, { FTYPID, STYPID, WAREHOUSEID, locatorid }: StockFilter) {
    if (member === 'FTYPID')
      this.subcategories = this.categories?.subcategoriesOf(FTYPID, STYPID) ?? [];
    if (member === 'WAREHOUSEID') void this.offerLocators(WAREHOUSEID, locatorid);
  }

  private async offerLocators(warehouse: Code, chosen: Code) {
    this.warehouse = warehouse;
    if (!(await this.askedLocators.ask())) return;
    const held = this.locators.filter(({ value }) => same(value, chosen));
    const offered = (this.askedLocators.value ?? []).map(({ m_locator_id: value, x, y, z }) => {
      return { value, name: [x, y, z].join('-') };
    });
    const others = held.filter(({ value }) => !offered.some((one) => same(one.value, value)));
    this.locators = [...offered, ...others];
  }
}
