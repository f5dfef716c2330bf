import { beforeEach, expect, it } from 'vitest';
import { BEIJING_BRANCH, employee } from '../seed-accounts';
import type { Organisation, Person } from '../types';
import type { Fields, FlowDefinition } from './definition';
import { divisionPayment } from './definitions/division-payment';
import { outsourcedPayment } from './definitions/outsourced-payment';
import { reimbursement } from './definitions/reimbursement';
import { FlowEngine } from './engine';
import { latest } from './flow';
import { budgetOf, contractsOf, paymentsOf, projectCounts, receiptsOf } from './project-figures';
import { PROJECTS } from './projects';
import { advanceFunding } from './quotas';
import { settlement, settlementCounts, SETTLEMENTS } from './settlements';
import { dateText } from './time';

const person = (h_people_id: number, positionname: string, organisations?: Organisation[]) => {
  const username = `u${h_people_id}`;
  const division_name = '产品部';
  return employee({
    username,
    h_people_id,
    name: username,
    division_name,
    positionname,
    organisations,
  });
};
const accounts = [person(1, '专员'), person(2, '部门经理'), person(3, '专员', [BEIJING_BRANCH])];
const [applicant, manager, branch] = accounts.map((account) => account.person);

let engine: FlowEngine;
beforeEach(() => {
  engine = new FlowEngine(accounts);
  engine.people.reportTo(applicant, manager);
});

function submitted(definition: FlowDefinition, form: Fields, from: Person = applicant) {
  const flow = engine.draft(definition, from);
  const [example] = definition.examples(() => '2021-05-06');
  flow.content.form = { ...example.form, ...form };
  engine.keep(flow);
  engine.move(flow, 1);
  return flow;
}

const wholeCents = (texts: string[]) =>
  texts.reduce((total, text) => total + Number(text.replace(/[,.]/g, '')), 0);

it('shows sums that are those of the lists behind them, to the cent', () => {
  for (const { num } of PROJECTS) {
    for (const pay_type of ['', '0', '1']) {
      const query = { num, ids: num, pay_type, budget: '1' };
      const counts = projectCounts(engine, query) as Record<string, string>;
      expect(
        [
          counts['budgetCount'],
          counts['recevableCount3'],
          counts['contractInfoCount'],
          counts['projectPayCount'],
        ].map((count) => wholeCents([count])),
      ).toEqual(
        [
          budgetOf(query).map(({ strMoney }) => strMoney),
          receiptsOf(query).map(({ hkMoney }) => hkMoney),
          contractsOf(query).map(({ strMoney }) => strMoney),
          paymentsOf(engine, query).map(({ fkje }) => fkje),
        ].map(wholeCents),
      );
    }
  }
  for (const { num } of SETTLEMENTS) {
    const lines = settlement(num)!.lines.map(({ notaxmoney }) => notaxmoney.toFixed(2));
    expect(wholeCents([settlementCounts(num).notaxmoney])).toBe(wholeCents(lines));
  }
});

it('counts a payment for its project once it is approved to the end', () => {
  const query = { num: ' Z1001 ', pay_type: '0', budget: '1' };
  const paid = () => wholeCents([String(projectCounts(engine, query)['projectPayCount'])]);
  const before = paid();
  const line = (project_num: string, pay: string) => ({ project_num, pay });
  const wFormDeptPayDeList = [line('Z1001', '0.1'), line('Z0000', '7'), line('Z1001', '0.2')];
  const flows = [
    submitted(outsourcedPayment, { DIALOG_TEXT1: 'Z1001', NUMBERBOX3: '1200.35' }),
    submitted(divisionPayment, { cost_type: '0', budget: '1', wFormDeptPayDeList }),
    submitted(outsourcedPayment, { DIALOG_TEXT1: 'Z1001', IM_SELECT5: '1' }),
  ];
  expect(paid()).toBe(before);
  for (const flow of flows) while (!flow.ended) engine.move(flow, 1);
  expect(paid()).toBe(before + 120035 + 30);
  expect(paymentsOf(engine, query)[0]).toMatchObject({ type: '事业部付款', fkje: '0.30' });
});

it('keeps advance funding apart by company and year', () => {
  const year = new Date().getFullYear();
  const left = (companyId: number, of = year, id: unknown = '') =>
    advanceFunding(engine, { companyId, year: `${of}-01-05 9:5:3`, id });
  const flow = submitted(outsourcedPayment, { SELECT6: '2', NUMBERBOX3: '1000.1' });
  submitted(outsourcedPayment, { SELECT6: '2', NUMBERBOX3: '0.2' }, branch);
  submitted(outsourcedPayment, { SELECT6: '1', NUMBERBOX3: '5' });
  expect(left(1000000)).toEqual({ amount: 2998999.9, isSubCompnay: 0 });
  expect(left(1000001)).toEqual({ amount: 799999.8, isSubCompnay: 1 });
  expect(left(1000000, year - 1).amount).toBe(3000000);
  // A payment that came back is not held against itself.
  expect(left(1000000, year, flow.id).amount).toBe(3000000);
});

it('refuses on submit what other flows have left no room for', () => {
  const pairs = (form: Fields) => Object.entries(form).map(([key, value]) => ({ key, value }));
  const draw = (NUMBERBOX3: string, from: Person) => {
    const [{ form }] = outsourcedPayment.examples(() => '2021-05-06');
    const data = { data: pairs({ ...form, SELECT6: '2', NUMBERBOX3 }) };
    engine.submit(from, { instance: { w_flow_definite_id: 1021 }, oper: 1, data });
  };
  draw('799999.99', branch);
  expect(() => draw('0.02', branch)).toThrow('垫资费用已超标');
  draw('9999999', applicant);

  const claim = (outlay_type: number, money_count: number) => {
    const outlay_date = dateText(new Date());
    const wFormOutlayDetailList = [{ outlay_date, outlay_type, outlay_money: money_count }];
    const forms = { wFormOutlayDetailList, money_count };
    engine.submit(applicant, { instance: { w_flow_definite_id: 2 }, oper: 1, forms });
  };
  claim(1, 300.5);
  expect(() => claim(1, 199.51)).toThrow('交通费累计500.01元');
  claim(1, 199.5);
  claim(2, 50);
  expect(() => claim(2, 1)).toThrow('已在');
});

it('lets the chosen person approve, but never the applicant', () => {
  const chosen = (id: number) =>
    latest(submitted(outsourcedPayment, { DIALOG_TEXT3: String(id) }, branch)).receiver;
  expect([chosen(1), chosen(3)]).toEqual([applicant, manager]);
});

it('refuses a claim whose total is not that of its lines', () => {
  const submit = (money_count: number) => {
    const wFormOutlayDetailList = [{ outlay_money: '0.1' }, { outlay_money: 0.2 }];
    const forms = { wFormOutlayDetailList, money_count };
    engine.submit(applicant, { instance: { w_flow_definite_id: 2 }, oper: 1, forms });
  };
  expect(() => submit(0.31)).toThrow('合计金额与明细不符');
  // The phone adds plain floating-point numbers.
  submit(0.1 + 0.2);
  expect(reimbursement.complaint?.({})).toBe('请填写费用明细');
});
