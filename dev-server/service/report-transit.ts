/*
 * Reports spare parts that engineers hold, with their number, worth and age. Parts are first
 * selected by status, holder, area and company, then split by the days since receipt. The area and
 * engineer routes give figures for each age, and the detail route lists the single parts. Ages and
 * prices are computed on each request, not stored.
 */
import { Hono } from 'hono';
import type { TransitReport } from '../../src/app/models/service/summary';
import { daysAfter, now } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Area } from './areas';
import { PRE_RETURNED, RECEIVED, RETURNING } from './codes';
import type { Part } from './records';
import { areasAsked, engineersAsked, reportPage, tabRows, total, type Tabs } from './selections';

type Query = Record<string, string>;

/**
 * The T turns the stored text into a date and time that Date parses as local time. Without a
 * receipt time the result is NaN, which fails each comparison, so the part is in none of the tabs.
 */
const daysHeld = ({ partReceiveTm = '' }: Part) =>
  (now().getTime() - new Date(partReceiveTm.replace(' ', 'T')).getTime()) / 86_400_000;

/** By how long the engineer has had them: the codes of the lists, each with the end of its figures' names. */
const AGES = { 1: '7', 5: 'Gt7', 2: '14', 3: '30', 4: 'Gt30' } as const;
const TABS: Tabs<Part, '1' | '2' | '3' | '4' | '5'> = {
  // Codes 1 and 5 split the parts at 7 days, and 2, 3 and 4 split code 5 again. The upper ends are
  // included: exactly 14 days belongs to code 2.
  1: (part) => daysHeld(part) <= 7,
  5: (part) => daysHeld(part) > 7,
  2: (part) => daysHeld(part) > 7 && daysHeld(part) <= 14,
  3: (part) => daysHeld(part) > 14 && daysHeld(part) <= 30,
  4: (part) => daysHeld(part) > 30,
};

/** Whole yuan. The same part is always worth the same. */
const priceOf = ({ part_received = '' }: Part) =>
  200 + ([...part_received].reduce((sum, one) => sum * 31 + one.charCodeAt(0), 7) % 4800);

/** Parts for devices under their maker's service belong to the second company. */
const companyOf = ({ event }: Part) => (event.device.cover === '102962' ? '2' : '1');

/**
 * Prices run from 200 to 4999, since the remainder is at most 4799. The name "A" gives 7 * 31 + 65
 * = 282 and so 482 yuan.
 */
const worth = (parts: Part[]) => total(parts.map(priceOf));

const figures = (parts: Part[]) =>
  Object.fromEntries(
    Object.entries(AGES).flatMap(([code, name]) => {
      // Code 5 repeats the parts of codes 2, 3 and 4, so the figures of all codes must not be
      // added together.
      const held = tabRows(parts, TABS, code);
      return [
        [`count${name}`, held.length],
        [`countPrice${name}`, worth(held)],
      ];
    }),
  );

/** Spare parts that engineers have fetched and the warehouse has not got back. */
export function transitReports({ company, service }: World): ServerApp {
  const { accounts, areas, parts } = service;
  const app = new Hono<ServerEnv>();

  const holderOf = (part: Part) => accounts.find(({ username }) => username === part.engineer);

  // A part whose engineer matches no account is left out, as it could not be placed in an area.
  // Without part_company, parts of both companies are kept.
  const heldIn = (asked: Area[], { part_company }: Query) =>
    parts.all.filter((part) => {
      const holder = holderOf(part);
      return (
        [RECEIVED, PRE_RETURNED, RETURNING].includes(String(part.lgstcs_part_status)) &&
        !!holder &&
        asked.includes(areas.ofEngineer(holder)) &&
        (!part_company || companyOf(part) === part_company)
      );
    });

  app.get('/ticket/reportPartOnWaySearch', (c) => {
    const query = c.req.query();
    const list = areasAsked(service, c.get('account'), query).map((area) => {
      const held = heldIn([area], query);
      const { id, name } = area;
      return { id, name, count: held.length, countPrice: worth(held), ...figures(held) };
    });
    return c.json({ result: 1, partOnWay: { list } } satisfies TransitReport);
  });

  app.get('/ticket/partOnWayByEnginner', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    const held = heldIn(asked, query);
    // Engineers without parts stay in the list, with zeros.
    return c.json({
      result: 1,
      partOnWay: engineersAsked(service, asked).map((engineer) => ({
        engineer_name: engineer.person.name,
        ...figures(held.filter((part) => holderOf(part) === engineer)),
      })),
    });
  });

  app.get('/ticket/partOnWayDetail', (c) => {
    const query = c.req.query();
    const { dayType, enginner_name: name } = query;
    // The engineer is matched by name, and 'all' keeps everyone's parts.
    const held = heldIn(areasAsked(service, c.get('account'), query), query).filter(
      (part) => name === 'all' || holderOf(part)?.person.name === name,
    );
    return c.json(
      reportPage(tabRows(held, TABS, dayType), query, (part) => {
        const { device, eventInfo } = part.event;
        // There is a holder for certain, because heldIn has dropped the parts without one.
        const holder = holderOf(part)!;
        // Goes back from now by the age, which gives the time of receipt again. The part is due 7
        // days after it: one held for 9.5 days shows 9 whole days and the mark for overdue.
        const since = new Date(now().getTime() - daysHeld(part) * 86_400_000);
        const due = daysAfter(since, 7);
        return {
          dateinoutstr: part.partReceiveTm,
          c_warehouse_name: part.part_send_warehouse,
          engineer_name: holder.person.name,
          engineer_leader: company.people.holder('manager', holder.person)?.name,
          pdocno: part.erpNo,
          m_product_name: part.part_received,
          branchname: device.product.brand.name,
          daname: device.product.category.name,
          xiname: device.product.subcategory.name,
          sn: part.part_received_sn,
          location_code: device.location.loc_num,
          product_description: part.rec_part_desc,
          callid: eventInfo.event_no,
          mpname: device.asset.asset_desc,
          mpmodel: device.asset.asset_model,
          cust: eventInfo.event_cust_name,
          qty: 1,
          settleprice: priceOf(part),
          notReturnTime: `${Math.floor(daysHeld(part))}天${due < now() ? '(超期)' : ''}`,
        };
      }),
    );
  });

  return app;
}
