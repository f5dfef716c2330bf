/*
 * Takes one machine with a built-in part through reserving, shipping and taking back, and checks
 * that the part's place follows the machine's.
 */
import { expect, it } from 'vitest';
import { World } from '../world';

it('moves an item out of the house and back, and plans it for one purpose at a time', () => {
  const { products, stock } = new World();
  const product = products.machines[0];
  const [warehouse, other] = stock.warehouses;
  const machine = stock.receive({ product, place: warehouse.locators[0] });
  const part = stock.receive({ product: products.spareParts[0], place: other.locators[0] });
  // The part came to another warehouse; building it in clears its own place, so the machine's
  // locator counts.
  stock.build(part, machine);
  expect(stock.placeOf(part)).toBe(warehouse.locators[0]);
  expect(stock.isFree(part)).toBe(false);

  stock.reserve(machine, '调度单1');
  expect(stock.freeOf(product)).not.toContain(machine);
  expect(() => stock.reserve(machine, '调度单2')).toThrow('已被占用');
  stock.ship(machine, '东海银行');
  expect(stock.placeOf(part)).toBeUndefined();
  expect(() => stock.lend(machine, '销售部')).toThrow('不在库');

  // Without the second argument it would return to the locator it was shipped from.
  stock.takeBack(machine, other.locators[1]);
  expect(stock.freeOf(product)).toContain(machine);
  expect(stock.placeOf(part)).toBe(other.locators[1]);
});
