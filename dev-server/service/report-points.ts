/*
 * Sums up points by area, project and engineer, and lists the single points of one project or one
 * engineer. Each route first limits the points to a period of months and then groups them. The
 * area summary can place a point by its engineer or by its project. The tabs are the lines of
 * business, used for the sums as well as for the list.
 */
import { Hono } from 'hono';
import type { PointsReport } from '../../src/app/models/service/summary';
import { Refusal } from '../refusal';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { pointRow, sumsOf } from './points';
import type { Point } from './records';
import {
  areasAsked,
  byArea,
  byEngineer,
  engineersAsked,
  reportPage,
  tabRows,
  type Tabs,
} from './selections';

type Query = Record<string, string>;

const LINES = ['MA', 'PS', 'MS', '1.5线'];

/** All points, those of each line of business, and the others. */
const TABS: Tabs<Point, 'tab1' | 'tab2' | 'tab3' | 'tab4' | 'tab5' | 'tab6'> = {
  tab1: () => true,
  tab2: ({ line }) => line === 'MA',
  tab3: ({ line }) => line === 'PS',
  tab4: ({ line }) => line === 'MS',
  tab5: ({ line }) => line === '1.5线',
  // Takes whatever line is not in LINES, so tab2 to tab6 together make up tab1. A line that gets a
  // tab of its own must be added to LINES too, or its points would be counted twice.
  tab6: ({ line }) => !LINES.includes(line),
};

/**
 * These are sums of points, not numbers of entries: two entries worth 3 and 5 in MA give a
 * point_ma of 8.
 */
function figures(points: Point[]) {
  const sum = (tab: keyof typeof TABS) => sumsOf(points.filter(TABS[tab])).get_point_sum;
  return {
    point_count: sum('tab1'),
    point_ma: sum('tab2'),
    point_ps: sum('tab3'),
    point_ms: sum('tab4'),
    point_l15: sum('tab5'),
    point_other: sum('tab6'),
  };
}

/** Points, counted in the areas of their projects, or in those of their engineers. */
export function pointReports({ service, company }: World): ServerApp {
  const { areas, points } = service;
  const app = new Hono<ServerEnv>();

  const ofPeriod = ({ yearMM_start: first = '', yearMM_end: last }: Query) =>
    points.all.filter(({ work }) => {
      // Months are compared as text, and both ends are included: with an end of 2024-05, work that
      // starts on 2024-05-31 still counts. A missing start or end leaves that side open.
      const month = work.start.slice(0, 7);
      return month >= first && (!last || month <= last);
    });

  app.get('/ticket/userpointSearch', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    const areaOf = ({ work, engineer }: Point) =>
      query['pointType'] === '1'
        ? areas.ofEngineer(engineer)
        : work.project && areas.ofProject(work.project);
    // Each point's area is found once here, then reused for the total and for each area's row. A
    // point whose work has no project has no area when placed by project, and inAreas leaves it
    // out.
    const placed = ofPeriod(query).map((point) => ({ point, area: areaOf(point) }));
    const inAreas = (here: typeof asked) =>
      figures(placed.filter(({ area }) => area && here.includes(area)).map(({ point }) => point));
    const all = inAreas(asked);
    return c.json({
      result: 1,
      count: all.point_count,
      countMa: all.point_ma,
      countPs: all.point_ps,
      countMs: all.point_ms,
      countL15: all.point_l15,
      point_other: all.point_other,
      list: byArea(service, asked, (_engineers, area) => inAreas([area])),
    } satisfies PointsReport);
  });

  app.get('/ticket/userpointByProject', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    const held = ofPeriod(query);
    // Projects without points in the period are dropped. An empty searchKey matches any number.
    const rows = company.projects
      .filter(
        (project) =>
          project.num.includes((query['searchKey'] ?? '').trim()) &&
          asked.includes(areas.ofProject(project)) &&
          held.some(({ work }) => work.project === project),
      )
      .map((project) => ({
        id: project.id,
        name: project.num,
        ...figures(held.filter(({ work }) => work.project === project)),
      }));
    return c.json(reportPage(rows, query, (row) => row));
  });

  app.get('/ticket/userpointByEnginner', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    const held = ofPeriod(query);
    return c.json(
      byEngineer(service, asked, (engineer) => {
        const { point_count } = figures(held.filter((point) => point.engineer === engineer));
        return { point_count };
      }),
    );
  });

  /** Of one project, or of one engineer. */
  app.get('/ticket/userpointList', (c) => {
    const query = c.req.query();
    // The rights are worked out with an empty query, so they do not depend on the filters that the
    // caller sends.
    const visible = areasAsked(service, c.get('account'), {});
    const { engineer_id, n_locationcode_id } = query;
    const project = company.projects.find(({ id }) => id === n_locationcode_id);
    const [engineer] = engineer_id ? engineersAsked(service, visible, { engineer_id }) : [];
    // Either an engineer found among the visible areas or a project in one of them will do. If
    // both are given, the engineer decides which points are listed.
    if (!engineer && !(project && visible.includes(areas.ofProject(project)))) {
      throw new Refusal('没有查看这些积分的权限');
    }
    const held = ofPeriod(query).filter((point) =>
      engineer ? point.engineer === engineer : point.work.project === project,
    );
    const rows = tabRows(held, TABS, query['tab']).sort((one, other) =>
      other.work.start.localeCompare(one.work.start),
    );
    // Summed over all rows of the tab, not just over the page that is sent.
    const { get_point_sum } = sumsOf(rows);
    return c.json({ ...reportPage(rows, query, pointRow), get_point_sum });
  });

  return app;
}
