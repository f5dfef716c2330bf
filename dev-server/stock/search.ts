/*
 * Answers the stock query by running each item in the house through the filters that the query
 * fills in. Four small makers build most filters from a function that reads one value of the item;
 * FILTERS ties them to the query's names. Names without a filter are ignored, and the result keeps
 * the stock's order, newest first.
 */
import { BROKEN } from './codes';
import type { Stock, StockItem } from './items';

type Query = Record<string, string | undefined>;
type Filter = (item: StockItem, value: string, stock: Stock) => boolean;

/**
 * Ignores case and outer blanks, so a value of blanks alone fits every item.
 */
const contains =
  (text: (item: StockItem) => string): Filter =>
  (item, part) =>
    text(item).toUpperCase().includes(part.trim().toUpperCase());
/**
 * Compares as text, since ids are numbers and query values are not.
 */
const is =
  (code: (item: StockItem, stock: Stock) => unknown): Filter =>
  (item, value, stock) =>
    String(code(item, stock)) === value;
/**
 * Year-month-day texts sort like the days themselves. The cut drops a time of day: "2022-03-06
 * 12:00:00" counts as "2022-03-06".
 */
const from =
  (day: (item: StockItem) => string): Filter =>
  (item, first) =>
    day(item) >= first.slice(0, 10);
/**
 * An empty day sorts before every date and would pass as early enough, hence the first test.
 */
const to =
  (day: (item: StockItem) => string): Filter =>
  (item, last) =>
    !!day(item) && day(item) <= last.slice(0, 10);

/** The filters of the stock query, by their names in it. The empty text stands for any. */
const FILTERS: Record<string, Filter> = {
  pname: contains(({ product }) => product.pn),
  ASSETNO: contains(({ no }) => no),
  desc: contains(({ product }) => product.description),
  nd: contains(({ note }) => note),
  // Just "N" hides built-in parts.
  isshowBOM: ({ machine }, value) => value !== 'N' || !machine,
  showUserBad: ({ customers, condition }, value) =>
    value === 'Y' || !customers || condition !== BROKEN,
  // Codes in quotes, parted by commas.
  settled: ({ settled }, codes) => codes.split(',').includes(settled ? "'Y'" : "'N'"),
  WAREHOUSEID: is((item, stock) => stock.placeOf(item)?.warehouse.id),
  locatorid: is((item, stock) => stock.placeOf(item)?.id),
  brand: is(({ product }) => product.brand.id),
  FTYPID: is(({ product }) => product.category.id),
  STYPID: is(({ product }) => product.subcategory.id),
  NAMETYPE: is(({ product }) => product.sku),
  KQUALTITY: is(({ quality }) => quality),
  S_INVOICE_TYPE: is(({ invoice }) => invoice),
  S_ASSET_TYPE: is(({ assetType }) => assetType),
  FROMUPDATED: from(({ updated }) => updated),
  TOUPDATED: to(({ updated }) => updated),
  FROMDATE: from(({ bought }) => bought),
  TODATE: to(({ bought }) => bought),
  FROMXDATE: from(({ warranty }) => warranty),
  TOXDATE: to(({ warranty }) => warranty),
};

/** What is in the house now. */
export function searchStock(stock: Stock, query: Query): StockItem[] {
  // Dropping empty values here is what allows the "!" below.
  const set = Object.entries(FILTERS).filter(([name]) => query[name]);
  return stock.items.filter(
    (item) => stock.placeOf(item) && set.every(([name, fits]) => fits(item, query[name]!, stock)),
  );
}
