/*
 * Checks how one picked row is spread over the fields of the two purchase payment forms, and what
 * becomes of the payee when a person is paid. Each test builds a form with open, plays user input
 * through change and compares all values in the order of the keys given. The forms are real, while
 * the injected services are stubs.
 */
import { TestBed } from '@angular/core/testing';
import { FlowActions } from '../flow-actions';
import { WorkFlowField } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { AdvanceFunding } from './advance-funding';
import { FieldLine } from './lines-form';
import { PartBuyPayComponent } from './part-buy-pay';
import { ProjectOutBuyPayComponent } from './project-outbuy-pay';
import { PurchasePaymentForm, totalOf } from './purchase-payment';

const field = (sql: string, value: unknown = ''): WorkFlowField => ({
  sql,
  value,
  label: sql,
  componenttype: 'text',
});

const line = (amount: unknown): FieldLine => [field('PAY_NUM', amount), field('PAY_NOTE')];

/**
 * Opens the form as a saved, editable instance whose fields all start empty; the stubs hold just
 * what these tests need.
 */
function open(Form: new () => PurchasePaymentForm, keys: string[]) {
  TestBed.configureTestingModule({
    providers: [
      { provide: AdvanceFunding, useValue: { open: () => undefined } },
      { provide: FlowActions, useValue: {} },
      { provide: PageStack, useValue: {} },
    ],
  });
  const form = TestBed.runInInjectionContext(() => new Form());
  form.setMeta({
    instance: { w_flow_instance_id: 7 },
    isedit: 1,
    forms: { forms: keys.map((sql) => field(sql)) },
  });
  return form;
}

function change(form: PurchasePaymentForm, sql: string, members: Partial<WorkFlowField>) {
  // Alters the form's own field before reporting it, as an input would. With no members given, it
  // reports a change whose value is already in place.
  const changed = Object.assign(form.field(sql)!, members);
  form.changeField(
    { column: sql, currentValue: changed.value, previousValue: undefined, sql },
    changed,
  );
}

/**
 * The details keep the order in which they are given, and that order decides which field each one
 * reaches.
 */
const pick = (paramid: string, paramText: string, ...detail: string[]) => ({
  value: paramid,
  text: paramText,
  paramid,
  paramText,
  detail,
});

const values = ({ fields }: PurchasePaymentForm) => fields.map(({ value }) => value);

const OUTBUY_PAYEE = ['DIALOG_TEXT4', 'DIALOG_TEXT5', 'DIALOG_TEXT6', 'DIALOG_TEXT7'];

// Keys and expected values follow the fields, not the row. In the second case the row reads bank,
// contract, account, and DIALOG_TEXT6 gets the account while DIALOG_TEXT7 gets the contract.
it.each([
  {
    Form: ProjectOutBuyPayComponent,
    keys: ['DIALOG_TEXT1', 'DIALOG_TEXT10', 'DIALOG_TEXT11'],
    row: pick('8001', 'Z1001', 'customer', 'project'),
    filled: ['Z1001', 'project', 'customer'],
  },
  {
    Form: ProjectOutBuyPayComponent,
    keys: OUTBUY_PAYEE,
    row: pick('7', 'payee', 'bank', 'contract', 'account'),
    filled: ['payee', 'bank', 'account', 'contract'],
  },
  {
    Form: PartBuyPayComponent,
    keys: ['DIALOG_TEXT4', 'DIALOG_TEXT5', 'DIALOG_TEXT6'],
    row: pick('7', 'payee', 'account', 'bank'),
    filled: ['payee', 'bank', 'account'],
  },
])('fills $filled from one row, whichever field it is picked in', ({ Form, keys, row, filled }) => {
  for (const sql of keys) {
    const form = open(Form, keys);
    change(form, sql, row);
    expect(values(form)).toEqual(filled);
    // TestBed refuses new providers once it has been used, and open configures them for each key.
    TestBed.resetTestingModule();
  }
});

it('keeps the latest pick when the filled fields report their change', () => {
  const form = open(ProjectOutBuyPayComponent, OUTBUY_PAYEE);
  change(form, 'DIALOG_TEXT5', pick('1', 'first', 'bank 1', 'contract 1', 'account 1'));
  change(form, 'DIALOG_TEXT4', pick('2', 'second', 'bank 2', 'contract 2', 'account 2'));
  // DIALOG_TEXT5 was picked first and then overwritten, so its late report must not bring the
  // first payee back.
  for (const sql of OUTBUY_PAYEE) change(form, sql, {});
  expect(values(form)).toEqual(['second', 'bank 2', 'account 2', 'contract 2']);
});

describe('a person who is paid for a contract with a supplier', () => {
  const supplier = pick('7', 'supplier', 'bank', 'contract', 'account');
  const paid = () => {
    const form = open(ProjectOutBuyPayComponent, [...OUTBUY_PAYEE, 'CHECKBOX1']);
    change(form, 'DIALOG_TEXT4', supplier);
    // Ticking the box empties name, bank and account; the contract is outside payeeFields and
    // remains.
    change(form, 'CHECKBOX1', { value: true });
    return form;
  };

  it('gets nothing of the supplier but the contract, also when that is picked again', () => {
    const form = paid();
    expect(values(form)).toEqual(['', '', '', 'contract', true]);
    change(form, 'DIALOG_TEXT4', { value: 'person' });
    // Picked in the contract's field, so the payee's fields are left out of the filling and the
    // typed name stays.
    change(form, 'DIALOG_TEXT7', supplier);
    expect(values(form)).toEqual(['person', '', '', 'contract', true]);
  });

  it('does not get the account that came with another name', () => {
    const form = paid();
    // Picked in one of the payee's own fields, so the supplier's bank and account are filled in
    // although the box is ticked.
    change(form, 'DIALOG_TEXT5', supplier);
    // The name equals the paramText of a picked row, so it counts as picked and the account stays.
    // The typed "person" below matches none, and the account is emptied.
    change(form, 'DIALOG_TEXT4', {});
    expect(values(form)).toEqual(['supplier', 'bank', 'account', 'contract', true]);
    change(form, 'DIALOG_TEXT4', { value: 'person' });
    expect(values(form)).toEqual(['person', '', '', 'contract', true]);
  });

  // An account field whose canNotInput is off in any of these forms counts as typed by the user,
  // so a new name does not clear it.
  it.each([false, 0, '0'])('keeps an account that is typed, where canNotInput is %j', (typed) => {
    const form = paid();
    const canNotInput = typed as boolean;
    change(form, 'DIALOG_TEXT6', { value: '6222', canNotInput });
    change(form, 'DIALOG_TEXT4', { value: 'person' });
    expect(values(form)).toEqual(['person', '', '6222', 'contract', true]);
  });
});

it.each(['', null, undefined])('starts with its first choices where %s stands for none', (none) => {
  const form = open(ProjectOutBuyPayComponent, ['SELECT2', 'SELECT3', 'SELECT6']);
  // open has already filled in the first choices, so they are blanked before setMeta runs again.
  // SELECT3 gets "2" to show that a present value outlasts its default of "1".
  for (const field of form.fields) field.value = none;
  form.field('SELECT3')!.value = '2';
  form.setMeta(form.meta);
  expect(values(form)).toEqual(['2', '2', '3']);
});

it('adds up the amounts of all lines to the cent', () => {
  // Text, an empty amount and a number are mixed on purpose. Plain addition of 99.9 and 0.2 gives
  // 100.10000000000001, which toBe would reject.
  expect(totalOf([line('99.9'), line(''), line(0.2)], 'PAY_NUM')).toBe(100.1);
});
