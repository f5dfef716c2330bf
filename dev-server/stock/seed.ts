/*
 * Fills the stock with invented items whose details all follow from a running number, so the same
 * products give the same numbers, prices and shelves. Spare parts come first, then whole machines
 * with their components built in. Each item enters through Stock.receive.
 */
import type { Products } from '../products/master';
import type { Product } from '../products/records';
import { BROKEN, GOOD } from './codes';
import type { Stock, StockItem } from './items';
import type { Warehouse } from './warehouses';

/** Spare parts on the shelves of all warehouses, some of them broken, and some whole machines of each model. */
export function seedStock(stock: Stock, warehouses: Warehouse[], products: Products): void {
  let last = 100000;
  const arrive = (product: Product, own: Partial<StockItem> = {}): StockItem => {
    const number = ++last;
    // Broken items go to warehouses with 坏件 in their name, the others elsewhere. Both kinds must
    // exist, or the remainder below has nothing to pick from.
    const houses = warehouses.filter(
      ({ name }) => name.includes('坏件') === (own.condition === BROKEN),
    );
    const { locators } = houses[number % houses.length];
    // Number 100001 gives 260 + 2137 = 2397, and a worth of 2397 - 6 * 10.5 = 2334.
    const cost = 260 + ((number * 137) % 9000);
    return stock.receive({
      product,
      no: `ZC${number}`,
      sn: `${product.pn.replace(/\W/g, '')}${number}`,
      place: locators[number % locators.length],
      quality: String(10 - (number % 3)),
      cost,
      worth: cost - (number % 7) * 10.5,
      settled: number % 2 === 0,
      settledFor: number % 2 === 0 ? cost - 20 : '',
      currency: number % 9 ? 'CNY' : 'USD',
      bought: `2021-0${1 + (number % 9)}-1${number % 10}`,
      warranty: `2024-0${1 + (number % 9)}-1${number % 10}`,
      tested: `2022-0${1 + (number % 9)}-05`,
      updated: `2022-0${1 + (number % 9)}-06`,
      ...own,
    });
  };

  // The part at index 0 gets five items: three good, one broken and one broken of a customer's.
  products.spareParts.forEach((part, index) => {
    for (let count = 0; count < 3; count++) arrive(part);
    if (index % 4 === 0) arrive(part, { condition: BROKEN, quality: '5', note: '待返修' });
    if (index % 9 === 0)
      arrive(part, { condition: BROKEN, customers: true, assetType: '4', note: '客户送修' });
  });

  /** With everything that always belongs to it, at any depth. */
  const assemble = (product: Product, machine?: StockItem): void => {
    const item = arrive(product, { condition: GOOD, assetType: machine ? '1' : '2' });
    // Building in stamps the part with the current day, so its seeded date is kept here and put
    // back afterwards.
    const { updated } = item;
    if (machine) stock.build(item, machine);
    item.updated = updated;
    for (const { group, part } of products.relations.componentsOf(product))
      if (!group) assemble(part, item);
  };
  // Models are the approved products whose pn starts with H and ends in -B.
  for (const model of products.approved.filter(({ pn }) => /^H.+-B$/.test(pn)))
    for (let count = 0; count < 4; count++) assemble(model);
}
