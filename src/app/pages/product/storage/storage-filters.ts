import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { Code, same } from '../../../models/codes';
import { SKUS, ValueName } from '../../../models/products/product';
import { choiceOf, typed } from '../product-filters';
import { ProductLookups } from '../product-lookups';

/** What 重置 leaves in the menu. */
export const ANY = {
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

/** What a search starts with, in the order in which the server is asked. What always says yes or no stays at 重置. */
export const START = { pname: '', isshowBOM: 'Y', showUserBad: 'N', ...ANY };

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
  private readonly categories;
  /** Those of the chosen warehouse. */
  private locators?: Answer<ValueName[]>;
  /** The one that was chosen under another warehouse. */
  private held: ValueName[] = [];
  readonly rows: RecordRow<StockFilter>[];

  constructor(private readonly lookups: ProductLookups) {
    const categories = (this.categories = lookups.categories());
    const warehouses = lookups.list('initWareHouseInfo', { orgid: -1 });
    const qualities = lookups.list('QualtyInfo');
    const invoices = lookups.list('invoiceTypeInfo');
    const assets = lookups.list('assetTypeInfo');
    for (const list of [categories, warehouses, qualities, invoices, assets]) void list.ask();

    const one = (options: RowTraits<StockFilter>['options'], valueKey = 'value') =>
      choiceOf(options, { valueKey, none: '' });
    const day = typed<StockFilter>({ kind: 'date' });
    const until = (begin: keyof StockFilter): typeof day => ({ ...day, begin });
    const area = typed<StockFilter>({ kind: 'area' });
    this.rows = [
      ['产品代号', 'pname', typed()],
      ['包括子备件', 'isshowBOM', included],
      ['包括用户坏件', 'showUserBad', included],
      ['状态', 'settled', one(SETTLED)],
      ['库房', 'WAREHOUSEID', one(warehouses, 'm_warehouse_id')],
      ['库位', 'locatorid', one(() => this.locators ?? [])],
      ['品牌', 'brand', one(() => categories.brands, 'id')],
      ['大类', 'FTYPID', one(() => categories.categories, 'id')],
      [
        '小类',
        'STYPID',
        one(({ FTYPID, STYPID }) => categories.subcategoriesOf(FTYPID, STYPID), 'id'),
      ],
      ['识别码', 'NAMETYPE', one(SKUS)],
      ['资产编号', 'ASSETNO', typed()],
      ['产品成色', 'KQUALTITY', one(qualities)],
      ['发票类型', 'S_INVOICE_TYPE', one(invoices)],
      ['资产类型', 'S_ASSET_TYPE', one(assets)],
      ['备件更新开始时间', 'FROMUPDATED', day],
      ['备件更新结束时间', 'TOUPDATED', until('FROMUPDATED')],
      ['采购到货开始时间', 'FROMDATE', day],
      ['采购到货结束时间', 'TODATE', until('FROMDATE')],
      ['报修开始日期', 'FROMXDATE', day],
      ['报修结束日期', 'TOXDATE', until('FROMXDATE')],
      ['产品描述', 'desc', area],
      ['备件说明', 'nd', area],
    ];
  }

  /** Other choices follow; what was chosen among them stays. */
  changed(member: string, { WAREHOUSEID, locatorid }: StockFilter) {
    if (member === 'FTYPID') this.categories.categoryChanged();
    if (member === 'WAREHOUSEID') this.offerLocators(WAREHOUSEID, locatorid);
  }

  /** No category and no warehouse is chosen any more. */
  cleared() {
    this.categories.categoryChanged();
    this.locators = undefined;
  }

  private offerLocators(m_warehouse_id: Code, chosen: Code) {
    const held = (this.locators?.value ?? this.held).filter(({ value }) => same(value, chosen));
    this.held = held;
    const places = this.lookups.list<Locator>('LocatorInfo', { m_warehouse_id });
    this.locators = new Answer(async () => {
      if (!(await places.ask())) throw new Error(places.failure);
      const offered = places.value!.map(({ m_locator_id: value, x, y, z }) => {
        return { value, name: [x, y, z].join('-') };
      });
      const others = held.filter(({ value }) => !offered.some((one) => same(one.value, value)));
      return [...offered, ...others];
    });
    void this.locators.ask();
  }
}
