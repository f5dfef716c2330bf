import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { FlowEngine } from './engine';
import { OPPORTUNITIES } from './opportunities';
import { budgetOf, contractsOf, paymentsOf, projectCounts, receiptsOf } from './project-figures';
import { settlement, settlementCounts } from './settlements';

/** What payment forms show of projects and settlements: whole lists, and their sums. */
export function projectRoutes(engine: FlowEngine): ServerApp {
  return new Hono<ServerEnv>()
    .get('/deptpay/index/count', (c) => c.json(projectCounts(engine, c.req.query())))
    .get('/deptpay/projectInfo/budget', (c) => c.json(budgetOf(c.req.query())))
    .get('/deptpay/projectInfo/recevable', (c) => c.json(receiptsOf(c.req.query())))
    .get('/deptpay/index/contractInfo', (c) =>
      c.json(contractsOf(c.req.query()).map(({ supplier, ...row }) => row)),
    )
    .get('/deptpay/index/projectInstance', (c) => c.json(paymentsOf(engine, c.req.query())))
    .get('/custom/mxcount', (c) => c.json(settlementCounts(c.req.query('jsdh'))))
    .get('/custom/jsmxInfo', (c) => c.json(settlement(c.req.query('jsdh'))?.lines ?? []))
    .get('/custom/cgdMx', (c) => c.json(settlement(c.req.query('jsdh'))?.documents ?? []));
}

export function activityRoutes(): ServerApp {
  return new Hono<ServerEnv>().get('/workflow/opportunityInfo', (c) => {
    const { time = '', name = '' } = c.req.query();
    return c.json(
      OPPORTUNITIES.filter(
        ({ from, ...deal }) =>
          from <= time.slice(0, 10) && `${deal.funnel_no} ${deal.name}`.includes(name.trim()),
      ),
    );
  });
}
