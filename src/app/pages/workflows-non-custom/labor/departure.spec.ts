/*
 * Tests what a departure form demands and how the labor page behaves around it. The demands are
 * checked as plain data, by layout, kind of leaving and open columns. The page itself is opened
 * with stubbed dialogs to check the choice of an employee, the reminder about the mailbox and the
 * sending of an opinion.
 */
import { openForm } from '../../../forms/testing';
import { firstMissing } from '../../../models/checks';
import { Departure, Layout, demands } from './departure';
import { laborPage } from './labor';

/** The first text that the form shows, with every column of the node locked but the given ones. */
function complaint(layout: Layout, open: string[], record: Departure, dismissal = false) {
  // Visible columns are the same in all cases, so that only the right to edit makes the
  // difference.
  const right = (column: string) => ({ view: true, edit: open.includes(column) });
  // The right is needed twice: demands uses it to decide on the penalty rows, and firstMissing to
  // pass over locked columns.
  return firstMissing(record, demands(layout, dismissal, right), right);
}

const older = { name: '郑磊', leave_reason: '搬家', opinion: '无' };
const dated = { ...older, apply_eparture_date: '2021-05-06' };
/**
 * With isdedit open the penalty rows join the demands; the other two must be open for their own
 * rows to count.
 */
const penalty = ['isdedit', 'dedit', 'treatment'];

// The older layout asks for name, date, reason and opinion even with no column open, while the
// newer one asks for nothing then. An isdedit of "0" demands first the amount and then the
// treatment, and "1" demands neither. An unknown layout demands nothing.
it.each<[string | undefined, Parameters<typeof complaint>]>([
  ['请选择申请离职日期!', ['0', [], older]],
  // A dismissal shows no such date.
  [undefined, ['0', [], older, true]],
  ['请填写离职原因!', ['0', [], { ...dated, leave_reason: '' }]],
  ['请选择有无培训违约金', ['0', penalty, dated]],
  ['请填写有约金金额', ['0', penalty, { ...dated, isdedit: '0' }]],
  ['请填写处理方式', ['0', penalty, { ...dated, isdedit: '0', dedit: '500' }]],
  [undefined, ['0', penalty, { ...dated, isdedit: '1' }]],
  [undefined, ['2020', [], {}]],
  ['请选择申请离职时间', ['2020', ['applyEpartureDate', 'opinion'], {}]],
  [undefined, ['2020', ['applyEpartureDate', 'EHR_RESIGN_TYPE'], {}, true]],
  ['请输入离职补偿金金额', ['2020', ['compensation', 'EHR_HQ_IT'], {}, true]],
  ['请选择人力:培训协议会签结果', ['2020', ['EHR_HQ_HR_CLASS', 'EHR_HQ_FINANCE'], {}]],
  [undefined, ['unknown', ['person'], {}]],
])('asks "%s"', (text, node) => {
  expect(complaint(...node)).toBe(text);
});

it.each([
  ['came with a new form, or from the user', '', { mobilephone: '138', peoplelevel: '2' }],
  ['the user has chosen in a saved one', 7, { peoplelevel: '2' }],
])('keeps nothing of the employee who was chosen before, but what %s', async (_what, id, kept) => {
  // The email and the grade belong to the first employee only, so they must be gone after the
  // second choice.
  const chosen = { operation: 'select', data: { name: '郑磊', email: 'zheng@', grade: 'P5' } };
  // With an empty id the name is empty, too; with 7 the form already has an employee, whose mobile
  // number must go.
  const forms = { name: id && '谢宇', mobilephone: '138', peoplelevel: '2' };
  const { page } = await openForm(laborPage, { forms }, chosen, { id });
  await page.chooseLeaver();
  // Changes the object that the modal answers with, so the second choice yields another person.
  // The null level must not wipe out the one in the form.
  Object.assign(chosen, { data: { name: '何梅', peoplelevel: null } });
  await page.chooseLeaver();
  // Cleared members may be empty or null, so only those with a value are compared.
  const left = Object.entries(page.forms!).filter(([, value]) => value);
  expect(Object.fromEntries(left)).toEqual({ ...kept, name: '何梅' });
});

it.each([
  ['whoever is to delete it', [{ name: 'email_delete', view: true, edit: true }], 1],
  ['nobody who only sees it', [{ name: 'email_delete', view: true, edit: false }], 0],
  ['nobody where it is not spoken of', [], 0],
])('reminds %s of the mailbox', async (_who, columnList, times) => {
  const { page } = await openForm(laborPage, { forms: {}, columnList });
  // Brackets reach members that TypeScript keeps from outside access. The stub answers yes, so
  // that sending goes on.
  const asked = vi.spyOn(page['flowActions'], 'confirm').mockResolvedValue(true);
  await page['beforeSend'](1);
  expect(asked).toHaveBeenCalledTimes(times);
});

// The entry of the current task decides: with oper_ID 5 the user was only asked for an opinion,
// and the missing name is not held against them; with 1 it is.
it.each([
  ['nothing of whoever was only asked, however the ids are written', '5', []],
  ['the rest of everybody else', '1', ['请选择姓名!']],
])('demands %s', async (_who, oper_ID, demanded) => {
  // The id is a number here and a text in the instance, so a strict comparison would not find the
  // entry.
  const wFlowNoteoperList = [{ w_FLOW_NOTEOPER_ID: 7, oper_ID }];
  const instance = { w_flow_noteoper_id: '7', wFlowNoteoperList };
  const { page, said } = await openForm(laborPage, { instance, forms: {} });
  vi.spyOn(page['flowActions'], 'askOpinion').mockResolvedValue(undefined);
  await page.doAction('批准');
  expect(said).toEqual(demanded);
});
