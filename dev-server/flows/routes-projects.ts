/*
 * Maps addresses to read-only figures about projects, settlements and opportunities, all taken
 * from the world's company. Most handlers hand the query to a function that computes the reply;
 * those for settlements look one up by `jsdh` and give an empty list of lines or documents when it
 * isn't found.
 */
import { Hono } from 'hono';
import { settlementCounts } from '../company/settlements';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { budgetOf, contractsOf, paymentsOf, projectCounts, receiptsOf } from './project-figures';

/** What payment forms show of projects and settlements: whole lists, and their sums. */
export const projectRoutes = ({ company }: World): ServerApp =>
  new Hono<ServerEnv>()
    .get('/deptpay/index/count', (c) => c.json(projectCounts(company, c.req.query())))
    .get('/deptpay/projectInfo/budget', (c) => c.json(budgetOf(company, c.req.query())))
    .get('/deptpay/projectInfo/recevable', (c) => c.json(receiptsOf(company, c.req.query())))
    .get('/deptpay/index/contractInfo', (c) => c.json(contractsOf(company, c.req.query())))
    .get('/deptpay/index/projectInstance', (c) => c.json(paymentsOf(company, c.req.query())))
    .get('/custom/mxcount', (c) =>
      c.json(settlementCounts(company.settlement(c.req.query('jsdh')))),
    )
    .get('/custom/jsmxInfo', (c) => c.json(company.settlement(c.req.query('jsdh'))?.lines ?? []))
    .get('/custom/cgdMx', (c) => c.json(company.settlement(c.req.query('jsdh'))?.documents ?? []));

export const activityRoutes = ({ company }: World): ServerApp =>
  new Hono<ServerEnv>().get('/workflow/opportunityInfo', (c) => {
    // Only the day of `time` counts: "2024-05-03 14:00" is compared as "2024-05-03", as text.
    // Without a time, no deal that has a start date passes the first filter, while an empty name
    // lets all deals through the second.
    const { time = '', name = '' } = c.req.query();
    return c.json(
      company.opportunities
        .filter((deal) => deal.from <= time.slice(0, 10))
        .filter((deal) => `${deal.num} ${deal.name}`.includes(name.trim()))
        .map((deal) => ({ id: deal.id, funnel_no: deal.num, name: deal.name })),
    );
  });
