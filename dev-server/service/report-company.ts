/*
 * Answers three reports on the whole company: projects running per month, projects running per
 * area, and the rate of parts that were dead on arrival. The first two take projects, find their
 * business lines through the devices and count customers and projects for each line. The third
 * groups sent parts by month and by the area of the customer's city. Each route calls `areasAsked`
 * but doesn't use its result, so the figures aren't narrowed to the areas it returns; if it
 * throws, no report is made.
 */
import { Hono } from 'hono';
import type {
  DeliveryMonth,
  DeliveryReport,
  DoaReport,
  DoaRow,
} from '../../src/app/models/service/summary';
import type { Project } from '../company/projects';
import { dayText, now } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { areaOfCity, type Area } from './areas';
import type { Part } from './records';
import { areasAsked } from './selections';

const DEAD_ON_ARRIVAL = '100344';

/**
 * These are also the prefixes of the reply's fields, such as `ma_cust_num`.
 */
const LINES = ['ma', 'ps', 'ms', 'is'] as const;
const LINE_OF_COVER: Record<string, (typeof LINES)[number]> = {
  1201: 'ma',
  1203: 'ps',
  102962: 'ms',
};

/**
 * The padding makes months comparable as text: "2026-09" comes before "2026-10".
 */
const monthsOf = (year: string) =>
  Array.from({ length: 12 }, (_, index) => `${year}-${String(index + 1).padStart(2, '0')}`);

/** The reports that show the whole company to everybody who sees any. */
export function companyReports({ service, company }: World): ServerApp {
  const { areas, devices, parts } = service;
  const app = new Hono<ServerEnv>();

  /** Projects that run in a month or in some month of a year. */
  const running = (period: string) =>
    company.projects.filter(
      ({ customer, from, to }) =>
        customer.id &&
        from.slice(0, period.length) <= period &&
        to.slice(0, period.length) >= period,
    );

  /** By how its devices are covered, which may differ; works without any are integration. */
  function linesOf(project: Project) {
    // A project with devices under several covers gets several lines, repeats included. That does
    // no harm, as `delivered` just asks whether a line is among them.
    const own = devices.filter((one) => one.project.id === project.id);
    return own.length ? own.map(({ cover }) => LINE_OF_COVER[cover]) : ['is'];
  }

  function delivered(projects: Project[]) {
    const placed = projects.map((project) => ({ project, lines: linesOf(project) }));
    return Object.fromEntries(
      LINES.flatMap((line) => {
        // A project with two lines is counted under both, so the lines may add up to more than the
        // number of projects.
        const own = placed
          .filter(({ lines }) => lines.includes(line))
          .map(({ project }) => project);
        // Two projects of one customer give 1 customer and 2 projects.
        return [
          [`${line}_cust_num`, new Set(own.map(({ customer }) => customer.id)).size],
          [`${line}_project_num`, own.length],
        ];
      }),
    ) as Omit<DeliveryMonth, 'yearMM'>;
  }

  app.get('/ticket/departDeliverInfoList', (c) => {
    const { year = '' } = c.req.query();
    areasAsked(service, c.get('account'), {});
    // `running` cuts both dates to the length of the period. A project from 2025-11-03 to
    // 2026-02-10 therefore runs in "2026" and in "2026-02", but not in "2026-03".
    const all = running(year);
    return c.json({
      result: 1,
      countInfo: {
        cust_num: new Set(all.map(({ customer }) => customer.id)).size,
        project_num: all.length,
      },
      list: monthsOf(year)
        .filter((yearMM) => yearMM <= dayText(now()).slice(0, 7))
        .map((yearMM) => ({ yearMM, ...delivered(running(yearMM)) })),
    } satisfies DeliveryReport);
  });

  app.get('/ticket/departDeliverAreaList', (c) => {
    areasAsked(service, c.get('account'), {});
    // Without a month the period is empty, both cut dates equal it, and each project that has a
    // customer id counts.
    const all = running(c.req.query('yearMM') ?? '');
    return c.json({
      result: 1,
      list: areas.all.map((area) => ({
        area: area.name,
        ...delivered(all.filter((project) => areas.ofProject(project) === area)),
      })),
    });
  });

  function doaRow(year: string, area: string, sent: Part[]): DoaRow {
    // An empty `month` gives the fields for the whole year, without a number at the end. 3 dead
    // parts out of 40 give "7.5%"; no parts give "0%" instead of a division by zero.
    const figures = (held: Part[], month: number | '') => {
      const dead = held.filter(({ returnTypeId }) => returnTypeId === DEAD_ON_ARRIVAL).length;
      const rate = held.length ? `${((dead / held.length) * 100).toFixed(1)}%` : '0%';
      return {
        [`part_send${month}`]: held.length,
        [`part_doa${month}`]: dead,
        [`part_doa_rate${month}`]: rate,
      };
    };
    // Months still to come keep their fields but stay blank, which sets them apart from a month
    // with 0 parts.
    const empty = (month: number) => ({
      [`part_send${month}`]: '',
      [`part_doa${month}`]: '',
      [`part_doa_rate${month}`]: '',
    });
    const thisMonth = dayText(now()).slice(0, 7);
    const months = monthsOf(year).map((yearMM, index) =>
      yearMM > thisMonth
        ? empty(index + 1)
        : figures(
            sent.filter(({ partSendTm }) => partSendTm?.startsWith(yearMM)),
            index + 1,
          ),
    );
    // Month numbers in the field names keep the merged objects from overwriting each other.
    return Object.assign({ area, doa_year: year }, figures(sent, ''), ...months);
  }

  app.get('/ticket/queryDoaRate', (c) => {
    const { year = '' } = c.req.query();
    areasAsked(service, c.get('account'), {});
    // Parts without a sending time drop out here.
    const sent = parts.all.filter(({ partSendTm }) => partSendTm?.startsWith(year));
    const inArea = (area: Area) =>
      sent.filter(({ event }) => areaOfCity(event.device.customer.city) === area);
    // The total is counted from the sent parts themselves, not added up from the areas.
    return c.json({
      result: 1,
      total: doaRow(year, '全部区域', sent),
      area: areas.all.map((area) => doaRow(year, area.name, inArea(area))),
    } satisfies DoaReport);
  });

  return app;
}
