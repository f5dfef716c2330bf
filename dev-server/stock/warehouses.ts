/*
 * Builds the fixed warehouses, each with the same twelve locators. A warehouse lists its locators
 * and each locator points back to it, so neither can be written as JSON whole.
 */
import { BEIJING_BRANCH, HEAD_OFFICE } from '../seed-accounts';
import type { Organisation } from '../types';

/** A shelf's place: row, level and box. */
export interface Locator {
  id: number;
  warehouse: Warehouse;
  x: string;
  y: string;
  z: string;
}

export interface Warehouse {
  id: number;
  name: string;
  company: Organisation;
  address: string;
  locators: Locator[];
}

export const locatorName = ({ x, y, z }: Locator): string => `${x}-${y}-${z}`;

/**
 * The order decides the ids, from 301 on. seedStock finds the warehouse for broken items by the 坏件
 * in its name.
 */
const HOUSES: [name: string, company: Organisation, address: string][] = [
  ['上海中心库', HEAD_OFFICE, '上海市浦东新区张江路88号'],
  ['上海备件库', HEAD_OFFICE, '上海市浦东新区张江路90号'],
  ['上海坏件库', HEAD_OFFICE, '上海市浦东新区张江路90号B区'],
  ['广州备件库', HEAD_OFFICE, '广州市天河区科韵路16号'],
  ['北京备件库', BEIJING_BRANCH, '北京市海淀区上地十街6号'],
  ['西安备件库', BEIJING_BRANCH, '西安市高新区锦业路9号'],
];

export function seedWarehouses(): Warehouse[] {
  return HOUSES.map(([name, company, address], index) => {
    const warehouse: Warehouse = { id: 301 + index, name, company, address, locators: [] };
    for (const x of ['A', 'B', 'C'])
      for (const y of ['01', '02'])
        for (const z of ['1', '2']) {
          // Warehouse 301 gets locators 30100 to 30111; ids stay distinct up to a hundred locators
          // per warehouse.
          const id = warehouse.id * 100 + warehouse.locators.length;
          warehouse.locators.push({ id, warehouse, x, y, z });
        }
    return warehouse;
  });
}
