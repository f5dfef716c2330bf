/*
 * Measures how long faults stay open, as mean days and as shares of quick and slow ones. Both
 * routes pick the areas asked for, let `faults` collect the events through their main tickets, and
 * hand them to `kpis`. With a year in the query they answer month by month; without one they
 * compare last year with this year, either per area or for the areas together.
 */
import { Hono } from 'hono';
import type { KpiAreaReport, KpiYearReport, Kpis } from '../../src/app/models/service/summary';
import { now } from '../time';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import type { Area } from './areas';
import type { ServiceEvent } from './records';
import { areasAsked, engineersAsked, percent, total } from './selections';
import { isInspection } from './tickets';

/**
 * A fault that is still open is measured up to now, so its figure grows from one request to the
 * next. 36 hours count as 1.5 days.
 */
const daysOf = ({ opened, closed = now() }: ServiceEvent) =>
  (closed.getTime() - opened.getTime()) / 86_400_000;

/**
 * Rounded to two decimals: faults of 1, 2 and 2 days give 1.67. No faults give 0.
 */
const mean = (events: ServiceEvent[]) =>
  events.length ? Math.round((total(events.map(daysOf)) / events.length) * 100) / 100 : 0;

const share = (events: ServiceEvent[], counts: (event: ServiceEvent) => boolean) =>
  events.length ? percent(events.filter(counts).length, events.length) : 0;

/**
 * `count3` asks for closed faults, so one that has been open for 2 days isn't yet counted as
 * quick. `count4` includes open ones. Between 3 and 7 days a fault is in neither share.
 */
const kpis = (events: ServiceEvent[]): Kpis => ({
  count: mean(events),
  count2: mean(events.filter(({ device }) => device.location.isvip === '1')),
  count3: share(events, (event) => !!event.closed && daysOf(event) <= 3),
  count4: share(events, (event) => daysOf(event) > 7),
});

/** How fast faults are mended, in the areas of the engineers who mend them. */
export function faultReports({ service }: World): ServerApp {
  const app = new Hono<ServerEnv>();

  /** `since` is a year, or a year and its month. */
  const faults = (areas: Area[], since: string) => {
    const engineers = engineersAsked(service, areas);
    // Going by main tickets keeps further tickets of the same event from counting it again.
    return service.tickets.all
      .filter(
        (ticket) =>
          !isInspection(ticket) &&
          ticket.tktInfo.tkt_ismain === '是' &&
          engineers.includes(ticket.engineer) &&
          ticket.event.eventInfo.event_open_time?.startsWith(since),
      )
      .map(({ event }) => event);
  };

  // Worked out per request, so a server that runs past New Year moves on by itself.
  const thisYear = () => now().getFullYear();
  const years = () => [String(thisYear() - 1), String(thisYear())];

  function months(areas: Area[], year: string) {
    const today = now();
    // `getMonth` starts at 0, so in May this gives 5 months. Any other year gives 12.
    const past = Number(year) === today.getFullYear() ? today.getMonth() + 1 : 12;
    return Array.from({ length: past }, (_, index) => {
      const month = `${year}-${String(index + 1).padStart(2, '0')}`;
      return { year: month, ...kpis(faults(areas, month)) };
    });
  }

  /** Without a year: each area in this year and the last one. */
  app.get('/ticket/KpiAreaSearch', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    // A missing, empty or non-numeric year is falsy here and leads to the comparison of two years.
    if (Number(query['year'])) {
      return c.json({ result: 1, kpiReport: months(areas, query['year']) });
    }
    const kpiReport = years().flatMap((year) =>
      areas.map((area) => ({
        year,
        id: area.id,
        name: area.name,
        ...kpis(faults([area], year)),
      })),
    );
    return c.json({ result: 1, kpiReport } satisfies KpiAreaReport);
  });

  app.get('/ticket/KpiSearch', (c) => {
    const query = c.req.query();
    const areas = areasAsked(service, c.get('account'), query);
    if (Number(query['year'])) {
      return c.json({ result: 1, kpiReport: months(areas, query['year']) });
    }
    // Worked out over the faults of the asked areas together, which is not the mean of the areas'
    // means.
    const yearReport = years().map((year) => kpis(faults(areas, year)));
    return c.json({ result: 1, yearReport } satisfies KpiYearReport);
  });

  return app;
}
