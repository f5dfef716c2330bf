import { Hono } from 'hono';
import { named } from '../options';
import { page } from '../paging';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { ASSET_TYPES, INVOICES, QUALITIES } from './codes';
import { Stock } from './items';
import { inventoryRow, structure } from './rows';
import { searchStock } from './search';
import { seedStock } from './seed';
import { seedWarehouses } from './warehouses';

/** Every item that the company has or had, and where it is. */
export class StockWorld extends Stock {
  readonly warehouses = seedWarehouses();

  constructor({ nextId, products }: World) {
    super(nextId);
    seedStock(this, this.warehouses, products);
  }
}

/** Paths of the ERP below /api/v1. */
export function stockRoutes({ stock }: World): ServerApp {
  const app = new Hono<ServerEnv>().basePath('/mproduct');

  /** -1 asks for the warehouses of all companies. */
  app.get('/initWareHouseInfo', (c) => {
    const { orgid = '-1' } = c.req.query();
    const own = stock.warehouses.filter(
      ({ company }) => orgid === '-1' || String(company.ad_org_id) === orgid,
    );
    return c.json(own.map(({ id, name }) => ({ m_warehouse_id: id, name })));
  });

  app.get('/LocatorInfo', (c) => {
    const warehouse = stock.warehouses.find(
      ({ id }) => String(id) === c.req.query('m_warehouse_id'),
    );
    return c.json(
      (warehouse?.locators ?? []).map(({ id, x, y, z }) => ({ m_locator_id: id, x, y, z })),
    );
  });

  app.get('/QualtyInfo', (c) => c.json(named(QUALITIES)));
  app.get('/invoiceTypeInfo', (c) => c.json(named(INVOICES)));
  app.get('/assetTypeInfo', (c) => c.json(named(ASSET_TYPES)));

  app.get('/inventoryList', (c) => {
    const { rows, totalCount } = page(searchStock(stock, c.req.query()), c.req.query());
    return c.json({ rows: rows.map((item) => inventoryRow(item, stock)), totalCount });
  });

  /** The machine that the item belongs to; nothing where it belongs to none and nothing is built into it. */
  app.get('/showStruts', (c) => {
    const machine = stock.machineOf(stock.get(c.req.query('inventoryid')));
    const whole = structure(machine, stock);
    return c.json({ inventoryList: whole.subList?.length ? [whole] : [] });
  });

  return app;
}

/** What tests do behind the server's back, below /control. */
export const stockControl = (_world: World): ServerApp => new Hono<ServerEnv>();
