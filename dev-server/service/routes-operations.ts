/*
 * Serves the steps an engineer takes with a ticket: the questions a phone asks beforehand, the
 * operation itself, the service report and a call for support from a colleague. The handlers look
 * up tickets, events and accounts and tidy the text, then leave the change to tickets. The
 * questions do not reserve anything, so their answers only guide the phone.
 */
import { Hono } from 'hono';
import { SETTINGS } from '../../src/app/settings';
import { Refusal } from '../refusal';
import { bodyOf, refuse, text } from '../replies';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { FEEDBACKS, HARD_LEVELS, STATUSES, TICKET_TYPES, ZONES, dictionary } from './codes';

/** What engineers do with their tickets, and what phones ask before. */
export function operationRoutes({ accounts, service }: World): ServerApp {
  const { events, parts, tickets } = service;
  const app = new Hono<ServerEnv>();
  // The result is 1 even for a no. The answer is the text 'true' or 'false', which must be
  // compared as text, since 'false' is truthy in JavaScript.
  const yes = (answer: boolean) => ({ result: 1, message: String(answer) });

  app.get('/ticket/checkIfGoing', (c) => {
    const reason = tickets.busy(c.get('account'));
    return reason ? refuse(c, reason) : c.json({ result: 1, message: '' });
  });

  app.get('/ticket/checkIfGoing2', (c) => {
    const event = events.find(c.req.query('tktEventNo'));
    if (!event) return refuse(c, '事件单不存在');
    return c.json(yes(parts.heldBy(c.get('account'), event).length > 0));
  });

  app.get('/ticket/checkIfGoing3', (c) => c.json(yes(!!tickets.get(c.req.query('tktid')).appeal)));

  app.get('/ticket/oper/status', (c) => {
    // A missing or non-numeric operid becomes NaN, finds no entry and is refused like an unknown
    // number.
    const status = STATUSES[Number(c.req.query('operid'))];
    if (!status) return refuse(c, '没有这种操作');
    return c.json({
      result: 1,
      status,
      zone: dictionary(ZONES),
      tkttypeid: dictionary(TICKET_TYPES),
      hardlevelid: dictionary(HARD_LEVELS),
      from15_retroaction: dictionary(FEEDBACKS),
    });
  });

  app.get('/ticket/canFinishEvent', (c) =>
    c.json(yes(tickets.isLast(tickets.get(c.req.query('tktid'))))),
  );

  app.post('/ticket/oper', async (c) => {
    const form = await bodyOf(c);
    tickets.operate(tickets.get(form['tktid']), c.get('account'), form);
    return c.json({ result: 1, message: '操作成功' });
  });

  app.post('/ticket/uploadServiceReport', async (c) => {
    const { file, tktid, updatename } = await c.req.parseBody();
    // A form field sent as plain text arrives as a string and not as a File. An empty file is
    // refused too.
    if (!(file instanceof File) || !file.size) return refuse(c, '没有收到服务报告单');
    // Only the name is handed on; the content of the file is not.
    tickets.upload(tickets.get(tktid), c.get('account'), text(updatename).trim());
    return c.json({ result: 1 });
  });

  app.post('/ticket/cancelImage', async (c) => {
    const { tktid, oper_desc } = await bodyOf(c);
    tickets.postponeUpload(tickets.get(tktid), c.get('account'), text(oper_desc).trim());
    return c.json({ result: 1 });
  });

  app.get('/ticket/finduserRole', (c) =>
    c.json({ result: 1, role_name: c.get('account').supportLine ?? '' }),
  );

  app.get('/ticket/userSearch', (c) => {
    const { skillTypeId, keyword = '' } = c.req.query();
    // Query values are text and so are object keys, so '1.5' finds its line directly. Other values
    // give undefined, and then engineers of all lines are searched.
    const line = { 1: '1线', 1.5: '1.5线' }[skillTypeId];
    const found = accounts.filter(
      (one) =>
        one !== c.get('account') &&
        one.supportLine &&
        (!line || one.supportLine === line) &&
        one.person.name.includes(keyword.trim()),
    );
    return c.json({
      result: 1,
      support_engineer: found.map(({ person }) => ({
        userId: person.h_people_id,
        userRealname: person.name,
      })),
    });
  });

  app.post('/ticket/newSkillSupportTkt', async (c) => {
    const form = await bodyOf(c);
    const id = text(form['skill_support_engineerid']);
    // Whoever supports from outside belongs to no line, and has the id that the company knows.
    const { name, userId } = SETTINGS.externalSupport;
    // The external supporter is found by name, under the id from the settings. Anyone else must
    // meet the same conditions as in the search above: have a support line and not be the asking
    // user.
    const engineer = accounts.find((one) =>
      id === String(userId)
        ? one.person.name === name
        : one.supportLine && one !== c.get('account') && String(one.person.h_people_id) === id,
    );
    if (!engineer) throw new Refusal('工程师不存在');
    const ticket = tickets.get(form['supported_ticket_id']);
    tickets.support(ticket, c.get('account'), engineer, text(form['skill_support_note']));
    return c.json({ result: 1 });
  });

  return app;
}
