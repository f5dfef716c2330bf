/*
 * Answers the forms that are drawn from a definition's `fields`: opening, saving, submitting and
 * deleting them, and the lookups and checks made while they are filled in. Handlers take the
 * person from the account in the context and leave the work to the flow engine or to a helper that
 * gets the world. Checks report a problem by throwing, so a handler that reaches its reply has
 * succeeded.
 */
import { Hono } from 'hono';
import { page } from '../paging';
import { Refusal } from '../refusal';
import { bodyOf } from '../replies';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { holidays } from './calendar';
import { customRecord } from './custom-form';
import { DIALOGS, isDialogName, pickPage } from './dialogs';
import { remainingLeave } from './leave-balance';
import { advanceFunding, refuseRepeatedOutlay, refuseTrafficOverQuota } from './quotas';
import { postOf } from './routes-record';

/** Flows whose forms the app draws, and what those forms ask for while they are filled in. */
export function customRoutes(world: World): ServerApp {
  const { company, flows: engine } = world;
  const app = new Hono<ServerEnv>();

  app.get('/form/view', (c) => {
    // The definition is passed as a function, so `view` decides whether the id in the query is
    // looked up at all.
    const view = engine.view(c.get('account').person, c.req.query(), () =>
      engine.definition(c.req.query('w_flow_definite_id')),
    );
    const { definition } = view.instance;
    // Counterpart of the check in the record routes: a definition without `fields` has nothing to
    // draw here. It also narrows the type that `customRecord` receives.
    if (!('fields' in definition)) throw new Refusal('该流程有自己的表单');
    return c.json(customRecord(world, definition, view));
  });

  app.post('/custom/save', async (c) => {
    engine.save(c.get('account').person, postOf(await bodyOf(c)));
    return c.json({ result: 1, message: '保存成功' });
  });

  app.post('/custom/submit', async (c) => {
    engine.submit(c.get('account').person, postOf(await bodyOf(c)));
    return c.json({ result: 1, message: '提交成功' });
  });

  app.delete('/custom/delete', (c) => {
    engine.remove(c.get('account').person, c.req.query());
    return c.json({ result: 1, message: '删除成功' });
  });

  /** Every flow is forwarded here, whatever its form. */
  app.post('/custom/transit/submit', (c) => {
    // The recipient and the opinion are taken out first, so that `ids` holds only what is left of
    // the query to find the flow by.
    const { h_people_id, reviewresult = '', ...ids } = c.req.query();
    engine.forward(c.get('account').person, ids, h_people_id, reviewresult);
    return c.json({ result: 1, message: '转发成功' });
  });

  app.get('/custom/peopleInfo', (c) => {
    const name = c.req.query('name')?.trim() ?? '';
    // Every name includes the empty text, so a missing or blank name lists everybody, page by
    // page.
    const people = company.people.all.filter((person) => person.name.includes(name));
    return c.json(page(people, c.req.query()));
  });

  app.get('/dialog/:list', (c) => {
    const list = c.req.param('list');
    // Has to come before `DIALOGS[list]`, since the name comes straight from the address and may
    // have no entry there.
    if (!isDialogName(list)) throw new Refusal('没有这个列表');
    return c.json({ result: 1, ...pickPage(DIALOGS[list].rows(company), c.req.query()) });
  });

  app.get('/form/currentHoliday', (c) => {
    // Missing dates go on as empty text; `holidays` has to cope with that and with text that is no
    // date.
    const { sDate1 = '', sDate2 = '' } = c.req.query();
    return c.json(holidays(sDate1, sDate2));
  });

  app.get('/custom/load-vacations', (c) => {
    const { year, month } = c.req.query();
    const { person } = c.get('account');
    return c.json({
      result: 1,
      message: remainingLeave(engine, person, Number(year), Number(month)),
    });
  });

  // The message is itself a JSON text inside the JSON reply, so the receiver has to parse it a
  // second time.
  app.get('/custom/load_accumulate', (c) =>
    c.json({ result: 1, message: JSON.stringify(advanceFunding(world, c.req.query())) }),
  );

  app.get('/outlay/checkOutLayRepeat', (c) => {
    // Nothing is returned to look at: a repeated outlay ends the request by throwing, and an empty
    // message means that there was none.
    refuseRepeatedOutlay(world, c.req.query());
    return c.json({ result: 1, message: '' });
  });

  app.get('/outlay/getTrafficSum', (c) => {
    refuseTrafficOverQuota(world, c.req.query());
    return c.json({ result: 1, message: '' });
  });

  return app;
}
