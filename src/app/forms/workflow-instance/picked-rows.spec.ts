/*
 * Checks what picking an employee writes into the other fields of two forms, and how the later
 * dates are worked out. The helper pick plays the part of the page: it puts a row into a field and
 * then reports changes until the fields settle. Without those repeated reports, a filled field
 * that sets off another fill would go unnoticed.
 */
import { WorkFlowField } from '../../models/workflow';
import { ChangePositionComponent } from './change-position';
import { MetaForm } from './meta-form';
import { RegularEmployeeApplyComponent, monthsLater } from './regular-employee-apply';

/** Picks a row into a field and hears of every change as long as there are any. */
function pick(form: MetaForm, sql: string, row: Partial<WorkFlowField>) {
  const before = new Map(form.fields.map((field) => [field, field.value]));
  Object.assign(form.field(sql)!, { ...row, text: row.paramText, value: row.paramid });
  for (let round = 0; ; round++) {
    const changed = form.fields.filter((field) => before.get(field) !== field.value);
    if (!changed.length) return;
    // Ten rounds are handled; if fields still differ after that, they are taken to be changing
    // each other without end.
    if (round > 9) throw new Error('The fields go on changing each other');
    for (const field of changed) {
      // Noted before the report, so that if the form changes this same field again, the next round
      // sees it.
      before.set(field, field.value);
      void form.changeField({ column: '', currentValue: '', previousValue: '' }, field);
    }
  }
}

it('shows the employee that was picked last, in whichever field, and nothing of the one before', () => {
  const form = new ChangePositionComponent();
  const keys = ['DIALOG_TEXT1', 'DIALOG_TEXT2', 'TEXT11', 'SELECT4'];
  const fields = keys.map((sql) => ({ sql, label: sql, componenttype: 'dialog_text', value: '' }));
  form.setMeta({ instance: {}, forms: { forms: fields } });
  pick(form, 'DIALOG_TEXT1', {
    paramid: '1',
    paramText: 'A',
    detail: ['', 'clerk', '', '', 'sales'],
  });
  // This row is shorter than the first, so SELECT4 has to be emptied and not keep "sales". TEXT11
  // receives the id while picking but ends as "buyer", while the name and the id move to the first
  // two fields.
  pick(form, 'TEXT11', { paramid: '2', paramText: 'B', detail: ['', 'buyer'] });
  expect(form.fields.map(({ value }) => value)).toEqual(['B', '2', 'buyer', '']);
});

// The same empty row has two outcomes: without an instance id the name and date that came with the
// form stay, and with id 7 both are cleared.
it.each([
  ['nothing that came with a new form, or from the user', '', ['何梅', '2027-01-01']],
  ['all of the one before in a saved form', 7, ['', '']],
])('an employee whose row says little empties %s', (_what, w_flow_instance_id, left) => {
  const form = new RegularEmployeeApplyComponent();
  const came = { DIALOG_TEXT1: '', DIALOG_TEXT6: '何梅', DATE3: '2027-01-01' };
  const fields = Object.entries(came).map(([sql, value]) => ({
    sql,
    label: sql,
    componenttype: 'dialog_text',
    value,
  }));
  form.setMeta({ instance: { w_flow_instance_id }, forms: { forms: fields } });
  for (const paramText of ['A', 'B'])
    pick(form, 'DIALOG_TEXT1', { paramid: paramText, paramText, detail: [] });
  expect(form.fields.map(({ value }) => value)).toEqual(['B', ...left]);
});

it.each([
  ['', true],
  [null, true],
  [undefined, true],
  ['2021-03-01', false],
])('dates an application whose date came as %j: %s', (value, dated) => {
  const form = new RegularEmployeeApplyComponent();
  const fields = ['DIALOG_TEXT7', 'DATE2'].map((sql) => ({
    sql,
    label: sql,
    componenttype: 'dialog_text',
    value,
  }));
  form.setMeta({ instance: {}, forms: { forms: fields } });
  pick(form, 'DIALOG_TEXT7', { paramid: '1', paramText: 'A', detail: ['', '', '', '', ''] });
  const { value: date } = form.field('DATE2')!;
  // Compares two facts and no fixed day: the field has a date, and whether it differs from what
  // came. A date that was already there has to survive the pick.
  expect([!!date, date !== value]).toEqual([true, dated]);
});

// Six months after 31 August would be 31 February, which rolls over to 3 March in 2022. An empty
// date stays empty.
it.each([
  ['2021-01-15', '2021-07-15'],
  ['2021/8/31', '2022-03-03'],
  ['', ''],
])('joined on %s, confirmed on %s', (joined, confirmed) => {
  expect(monthsLater(joined)).toBe(confirmed);
});
