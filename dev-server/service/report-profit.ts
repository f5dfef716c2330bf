/*
 * Works out revenue, costs and gross profit of service projects for a period, and serves them
 * summed by area or as a sorted, paged list with totals. The selection filters the projects and
 * books each one: its value gives the revenue of the months in the period, and fixed rates turn
 * that revenue into costs. Nothing is stored, so each request books afresh. Money is added up with
 * Big, and rows hold the results of cents.
 */
import Big from 'big.js';
import { Hono } from 'hono';
import { GP_COSTS, type GpRow } from '../../src/app/models/service/summary';
import type { Project } from '../company/projects';
import { cents } from '../money';
import { entryOf } from '../records';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { salesArea } from './areas';
import { areasAsked, reportPage } from './selections';

type Query = Record<string, string>;
type Cost = keyof typeof GP_COSTS;

/** What is booked on a service project for each thousand yuan that it earns. */
const COST_RATES: Record<Cost, number> = {
  YXCOST: 210,
  EXCOST: 65,
  SHARECOST: 40,
  AREACOST: 25,
  KFMCOST: 18,
  TRANDSUMMARY: 32,
  SHAREMONEY: 21,
  BJCOST: 96,
  SHAREBJZJ: 28,
  SHAREBSBY: 6,
  KFCOST: 14,
};
/**
 * The rates add up to 555 per thousand, so with the factor of 0.90 to 1.20 in booked, costs take
 * about 50 to 67 percent of the revenue.
 */
const COSTS = Object.keys(COST_RATES) as Cost[];

/** Under the names of the list's totals. */
const TOTALS: Record<string, 'GP' | 'NSR' | 'COST' | Cost> = {
  totalGp: 'GP',
  totalNsr: 'NSR',
  totalCost: 'COST',
  totalYxcost: 'YXCOST',
  totalExcost: 'EXCOST',
  totalShareCost: 'SHARECOST',
  totalAreaCost: 'AREACOST',
  totalKfmcost: 'KFMCOST',
  totalTrAndSummary: 'TRANDSUMMARY',
  totalSharemoney: 'SHAREMONEY',
  totalBjcost: 'BJCOST',
  totalSharebjzj: 'SHAREBJZJ',
  totalSharebsby: 'SHAREBSBY',
  totalkfcost: 'KFCOST',
};

/**
 * The order matters: serviceOf picks the first entry for project numbers that start with ZC and
 * the second for all others.
 */
const SERVICES = [
  { SERVICETYPE: 'MA', SERVICENAME: '设备维保' },
  { SERVICETYPE: 'IS', SERVICENAME: '集成服务' },
];
const serviceOf = ({ num }: Project) => SERVICES[num.startsWith('ZC') ? 0 : 1];

const SORTS: Record<string, 'PROJECTNUM' | 'CUSTOMERNAME' | 'GP' | 'NSR' | 'COST'> = {
  projectnum: 'PROJECTNUM',
  customername: 'CUSTOMERNAME',
  gp: 'GP',
  nsr: 'NSR',
  cost: 'COST',
};

/**
 * The type of the first value decides how both are compared. That works because the two come from
 * the same member of two rows.
 */
const compare = (one: number | string, other: number | string) =>
  typeof one === 'number' ? one - Number(other) : one.localeCompare(String(other), 'zh');

/** A project earns its value in equal parts over two years. */
function monthsIn({ from, to }: Project, { start = '', end = '' }: Query): number {
  // Numbers the months in one run, so that they can be subtracted across years: 2024-03 becomes
  // 2024 * 12 + 3 = 24291. An empty text becomes 0.
  const count = (month: string) => Number(month.slice(0, 4)) * 12 + Number(month.slice(5, 7));
  const first = Math.max(count(from), count(start));
  // The month of "to" is no longer earned. A project from 2023-01 to 2025-01, asked for 2024-11 to
  // 2025-03, has 2 months: November and December. Periods that do not meet give 0 instead of a
  // negative number.
  return Math.max(0, Math.min(count(to) - 1, count(end)) - first + 1);
}

/** What service projects earn: the ERP's own books. */
export function profitReports({ service, company }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  function booked(project: Project, query: Query) {
    // A value of 240000 with 3 months in the period gives 240000 * 3 / 24 = 30000.
    const nsr = project.value.times(monthsIn(project, query)).div(24);
    // Projects differ a little in what they take.
    const factor = new Big(90 + (Number(project.id) % 7) * 5).div(100);
    // Each cost is rounded before they are added, so that COST is the sum of the single costs as
    // shown. At a revenue of 30000 and a factor of 1, YXCOST is 6300.
    const costs = COSTS.map(
      (cost) => [cost, nsr.times(COST_RATES[cost]).div(1000).times(factor).round(2)] as const,
    );
    const cost = costs.reduce((sum, [, money]) => sum.plus(money), new Big(0));
    return {
      PROJECTNUM: project.num,
      PROJECTNAME: project.name,
      CUSTOMERNAME: project.customer.name,
      SALES: project.sales?.name ?? '',
      SALEOA: '唐宁',
      AREA: service.areas.ofProject(project).name,
      SALEAREA: salesArea(service.areas.ofProject(project)),
      DEPTNAME: '技术服务部',
      SERVICENAME: serviceOf(project).SERVICENAME,
      NSR: cents(nsr),
      COST: cents(cost),
      GP: cents(nsr.round(2).minus(cost)),
      ...(Object.fromEntries(costs.map(([name, money]) => [name, cents(money)])) as Record<
        Cost,
        number
      >),
    };
  }

  const selected = (account: Parameters<typeof areasAsked>[1], query: Query) => {
    const { pum = '', serviceType = '', area, areaIds } = query;
    const areas = areasAsked(service, account, { areaIds }).filter(
      ({ name }) => !area || name === area,
    );
    // Splitting an empty text gives one empty entry. Without the filter, no serviceType would
    // match no project instead of all of them.
    const types = serviceType.split(',').filter(Boolean);
    return company.projects
      .filter(
        (project) =>
          project.customer.id &&
          project.num.includes(pum.trim()) &&
          (!types.length || types.includes(serviceOf(project).SERVICETYPE)) &&
          areas.includes(service.areas.ofProject(project)) &&
          monthsIn(project, query) > 0,
      )
      .map((project) => booked(project, query));
  };

  const sum = (rows: ReturnType<typeof booked>[], member: (typeof TOTALS)[string]) =>
    cents(rows.reduce((all, row) => all.plus(row[member]), new Big(0)));

  app.get('/gp/queryServiceType', (c) => c.json(SERVICES));

  app.get('/gp/areagp', (c) => {
    const rows = selected(c.get('account'), c.req.query());
    // Areas come in the order of their first project, and those without a selected project do not
    // appear.
    const areas = [...new Set(rows.map(({ AREA }) => AREA))];
    return c.json(
      areas.map((AREA) => {
        const own = rows.filter((row) => row.AREA === AREA);
        // The sums go under the row's own names, such as GP. The list below uses the names of
        // TOTALS, such as totalGp.
        const sums = Object.values(TOTALS).map((member) => [member, sum(own, member)]);
        return { AREA, COUNT: own.length, ...Object.fromEntries(sums) } as GpRow;
      }),
    );
  });

  app.get('/gp/areagpDe', (c) => {
    const query = c.req.query();
    const rows = selected(c.get('account'), query);
    const key = entryOf(SORTS, query['orderby']) ?? 'GP';
    // Anything but 'asc' sorts downwards, and an unknown orderby sorts by GP.
    const order = query['des'] === 'asc' ? 1 : -1;
    rows.sort((one, other) => order * compare(one[key], other[key]));
    // Totals cover all selected rows, not just the page.
    const totals = Object.entries(TOTALS).map(([name, member]) => [name, sum(rows, member)]);
    return c.json({ ...reportPage(rows, query, (row) => row), ...Object.fromEntries(totals) });
  });

  return app;
}
