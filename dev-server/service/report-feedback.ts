/*
 * Serves two sets of pages on which managers comment on projects: one for specially approved
 * works, with any number of entries, and one for works with money outstanding, with one entry a
 * month. Each set has a search that counts projects with and without feedback per area, and a list
 * that pages through them. Writing goes through `projectFor`, which finds the project among the
 * areas visible to the account, then changes the store and replies with what the store now holds.
 */
import { Hono } from 'hono';
import type { FeedbackReport } from '../../src/app/models/service/summary';
import type { Project } from '../company/projects';
import { Refusal } from '../refusal';
import { bodyOf, text } from '../replies';
import { dayText, now, timeText } from '../time';
import type { Account, ServerApp, ServerContext, ServerEnv } from '../types';
import type { World } from '../world';
import { salesArea, type Area } from './areas';
import { areasAsked, reportPage, visibleAreas } from './selections';

type Query = Record<string, string>;

/** How many months before this one, as "YYYY-MM". */
function monthBefore(count: number): string {
  const date = now();
  // Going to the first day must come before changing the month. On 31 March, one month back would
  // otherwise be 31 February, which rolls over into March again.
  date.setDate(1);
  // A month below zero runs into the year before: from January, a count of 1 gives December.
  date.setMonth(date.getMonth() - count);
  return dayText(date).slice(0, 7);
}

/** These pages read a refusal as `error`. */
async function answered(c: ServerContext, write: () => Promise<object>) {
  // The `await` inside the `try` matters: without it, a refusal from the asynchronous `write`
  // would slip past the `catch`. Errors of other kinds are passed on.
  try {
    return c.json({ result: 1, ...(await write()) });
  } catch (refusal) {
    if (refusal instanceof Refusal) return c.json({ result: 0, error: refusal.message });
    throw refusal;
  }
}

/** Projects on which managers say how they go: works that were approved specially, and those not yet accepted. */
export function feedbackReports({ service, company }: World): ServerApp {
  const { acceptances, areas, feedbacks } = service;
  const app = new Hono<ServerEnv>();

  // Projects whose customer has no id are left out of these reports and can't be written to
  // either, as `projectFor` searches here too.
  const within = (asked: Area[]) =>
    company.projects.filter(
      (project) => project.customer.id && asked.includes(areas.ofProject(project)),
    );
  // An empty key is contained in any text, so a search without one keeps each project. Upper and
  // lower case count as different.
  const holds = ({ num, name, customer }: Project, { searchKey = '' }: Query) =>
    [num, name, customer.name].some((one) => one.includes(searchKey.trim()));

  // Goes by the month in which a project starts, with both ends included. A missing start month
  // lets in the earliest projects, and a missing or empty end month leaves the range open.
  const special = (asked: Area[], { yearMM_start: first = '', yearMM_end: last }: Query) =>
    within(asked).filter(({ from }) => {
      const month = from.slice(0, 7);
      return month >= first && (!last || month <= last);
    });

  /** The customer holds a part of the money back until then. */
  const unaccepted = (asked: Area[], { yearMM }: Query) =>
    within(asked).filter(
      ({ from, receipts }) =>
        from.slice(0, 7) <= (yearMM || monthBefore(0)) &&
        receipts.some(({ money, received }) => received.lt(money)),
    );

  /** `count` wait for feedback, `count2` have it. */
  function counts(projects: Project[], hasIt: (project: Project) => boolean) {
    // Of 7 projects with 3 commented on, `count` is 4 and `count2` is 3.
    const count2 = projects.filter(hasIt).length;
    return { count: projects.length - count2, count2 };
  }

  // `select` runs once for the asked areas together and once for each of them, so it has to go by
  // the areas it is handed, not by the full list.
  const report = (
    asked: Area[],
    select: (areas: Area[]) => Project[],
    hasIt: (project: Project) => boolean,
  ): FeedbackReport => ({
    result: 1,
    ...counts(select(asked), hasIt),
    list: asked.map((area) => ({
      id: area.id,
      name: area.name,
      ...counts(select([area]), hasIt),
    })),
  });

  // A project outside the visible areas gets the same refusal as one that doesn't exist.
  const projectFor = (account: Account, id: unknown) => {
    const project = within(visibleAreas(service, account)).find((one) => one.id === text(id));
    if (!project) throw new Refusal('项目不存在');
    return project;
  };

  const entries = (project: Project) =>
    feedbacks.of(project).map(({ id, by, at, text: feedback }) => ({
      tp_feedback_id: id,
      creater: by.person.name,
      createdStr: timeText(at),
      feedback,
    }));

  app.get('/ticket/tpProjectSearch', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    const hasFeedback = (project: Project) => feedbacks.of(project).length > 0;
    return c.json(report(asked, (here) => special(here, query), hasFeedback));
  });

  app.get('/ticket/tpProjectList', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    // The search key narrows this list but not the counts of `tpProjectSearch`, so the two may
    // differ.
    const projects = special(asked, query).filter((project) => holds(project, query));
    // A project that ends today still shows as running, because its end has to lie before today.
    return c.json(
      reportPage(projects, query, (project) => ({
        n_locationcode_id: project.id,
        project_num: project.num,
        project_name: project.name,
        project_status: project.to < dayText(now()) ? '已结束' : '进行中',
        cust_name: project.customer.name,
        start_date: project.from,
        end_date: project.to,
        sale_area: salesArea(areas.ofProject(project)),
        created: `${project.from} 10:00:00`,
        feedbackCount: feedbacks.of(project).length,
        tp_feedback: entries(project),
      })),
    );
  });

  app.post('/ticket/saveTpFeedback', (c) =>
    answered(c, async () => {
      const { n_locationcode_id, feedback } = await bodyOf(c);
      const project = projectFor(c.get('account'), n_locationcode_id);
      feedbacks.add(project, c.get('account'), text(feedback));
      // Read after the change, so the reply already holds the new entry.
      return { tpFeedbackList: entries(project) };
    }),
  );

  app.post('/ticket/deleteTpFeedback', (c) =>
    answered(c, async () => {
      const { n_locationcode_id, tp_feedback_id } = await bodyOf(c);
      const project = projectFor(c.get('account'), n_locationcode_id);
      feedbacks.remove(project, c.get('account'), text(tp_feedback_id));
      return { tpFeedbackList: entries(project) };
    }),
  );

  /** One feedback a month; "" where there is none. */
  function acceptance(project: Project) {
    // Inside this function `now` is this month's feedback and hides the imported clock. In January
    // 2026 the three months are 2026-01, 2025-12 and 2025-11.
    const [now, last, before] = [0, 1, 2].map((count) =>
      acceptances.ofMonth(project, monthBefore(count)),
    );
    // The prefix tells the months apart: '' gives `feedback`, and 'last_month_' gives
    // `last_month_feedback`.
    const said = (name: string, one: typeof now) => ({
      [`${name}feedback`]: one?.text ?? '',
      [`${name}updater`]: one?.by.person.name ?? '',
      [`${name}updated`]: one ? timeText(one.at) : '',
    });
    return {
      accept_list_id: project.id,
      project_num: project.num,
      project_name: project.name,
      division_name: '技术服务部',
      service_category: project.num.startsWith('ZC') ? '设备维保' : '集成服务',
      accept_month: project.to.slice(0, 7),
      start_date: project.from,
      end_date: project.to,
      sale_area: salesArea(areas.ofProject(project)),
      cust_name: project.customer.name,
      cust_addr: company.customers.find(({ id }) => id === project.customer.id)?.address ?? '',
      ...said('', now),
      ...said('last_month_', last),
      ...said('last_last_month_', before),
    };
  }

  app.get('/ticket/acceptListSearch', (c) => {
    const query = c.req.query();
    const asked = areasAsked(service, c.get('account'), query);
    // Feedback is looked up for the current month even when the query names another one. `yearMM`
    // just decides which projects count: those begun by then with a receipt below the money due.
    const hasFeedback = (project: Project) => !!acceptances.ofMonth(project, monthBefore(0));
    return c.json(report(asked, (here) => unaccepted(here, query), hasFeedback));
  });

  /** Its area comes by its name. */
  app.get('/ticket/acceptListList', (c) => {
    const query = c.req.query();
    // `areasAsked` gets an empty query because the area is picked by name here. An unknown or
    // missing name leaves no area and so an empty list.
    const asked = areasAsked(service, c.get('account'), {}).filter(
      ({ name }) => name === query['area_name'],
    );
    const projects = unaccepted(asked, query).filter((project) => holds(project, query));
    return c.json(reportPage(projects, query, acceptance));
  });

  app.post('/ticket/saveAcceptFeedback', (c) =>
    answered(c, async () => {
      const { accept_list_id, feedback } = await bodyOf(c);
      const project = projectFor(c.get('account'), accept_list_id);
      acceptances.write(project, c.get('account'), text(feedback));
      // Replies with the project's whole row, built anew after writing, so the page can replace
      // the one it shows.
      return { ZudeAcceptList: acceptance(project) };
    }),
  );

  return app;
}
