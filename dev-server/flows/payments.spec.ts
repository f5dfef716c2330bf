/*
 * Tests payment and reimbursement flows against the engine itself, without HTTP: who must approve,
 * what a submit refuses, and how approved payments reach a project's figures. Each test gets a new
 * world with an applicant, the manager above them and a person of the Beijing branch. Most flows
 * come from the submitted helper, which starts from a definition's own example; tests of refusals
 * call engine.submit instead, since that is where the checks are expected to throw.
 */
import { beforeEach, expect, it } from 'vitest';
import { settlementCounts } from '../company/settlements';
import { BEIJING_BRANCH } from '../seed-accounts';
import { dayText, now } from '../time';
import type { Organisation, Person } from '../types';
import { World } from '../world';
import { APPROVE, SEND_BACK, type Fields, type FlowDefinition } from './definition';
import { divisionPayment } from './definitions/payments/division-payment';
import { outsourcedPayment } from './definitions/payments/outsourced-payment';
import { travelReimbursement } from './definitions/payments/travel-reimbursement';
import type { FlowEngine } from './engine';
import { latest } from './flow';
import { budgetOf, contractsOf, paymentsOf, projectCounts, receiptsOf } from './project-figures';
import { advanceFunding } from './quotas';

let world: World;
let engine: FlowEngine;
let [applicant, manager, branch]: Person[] = [];
beforeEach(() => {
  world = new World();
  engine = world.flows;
  const person = (positionname: string, organisations?: Organisation[]) =>
    world.hire({ division_name: '产品部', positionname, organisations }).person;
  [applicant, manager, branch] = [
    person('专员'),
    person('部门经理'),
    person('专员', [BEIJING_BRANCH]),
  ];
  // The manager is the applicant's superior, and so the one who receives the approval steps.
  world.company.people.reportTo(applicant, manager);
});

/**
 * Takes a flow past its first step. The form is the definition's first example with the given
 * fields on top, so a test names just what matters to it; the form is kept before the move.
 */
function submitted(definition: FlowDefinition, form: Fields, from: Person = applicant) {
  const flow = engine.draft(definition, from);
  const [example] = definition.examples(() => '2021-05-06', world, from);
  flow.content.form = { ...example.form, ...form };
  engine.keep(flow);
  engine.move(flow, 1);
  return flow;
}

/**
 * Strips commas and points and adds whole numbers, which avoids rounding errors: 1,115.00 becomes
 * 111500. Each text must have two decimals, or its weight would be wrong.
 */
const wholeCents = (texts: string[]) =>
  texts.reduce((total, text) => total + Number(text.replace(/[,.]/g, '')), 0);

it('lets no special trip end that the general manager has not seen', () => {
  const flow = submitted(travelReimbursement, {});
  engine.move(flow, APPROVE);
  expect(latest(flow).node).toBe('财务部审核');
  // Submits as whoever holds the latest entry, read afresh on each call because the flow moves in
  // between. The form marks the claim as a special one.
  const decide = (oper: number) => {
    const instance = { w_flow_instance_id: flow.id, w_flow_noteoper_id: latest(flow).id };
    const forms = { is_TP: 'Y', record_num: 'BX05' };
    engine.submit(latest(flow).receiver, { instance, forms, oper, reviewresult: '请说明' });
  };
  // Approval is refused at first, as the general manager has not been involved. Sending it back
  // makes the flow run again, this time through the general manager's node.
  expect(() => decide(APPROVE)).toThrow('特批报销须先退回申请人说明原因');
  decide(SEND_BACK);
  for (const node of ['申请人', '部门经理审批', '总经理特批']) {
    expect(latest(flow).node).toBe(node);
    engine.move(flow, APPROVE);
  }
  decide(APPROVE);
  expect(flow.ended).toBe('已结束');
});

it('shows sums that are those of the lists behind them, to the cent', () => {
  const { company } = world;
  for (const { num } of company.projects) {
    // The payment type is tried empty and with both values, so that totals and lists must also
    // agree when filtered.
    for (const pay_type of ['', '0', '1']) {
      const query = { num, ids: num, pay_type, budget: '1' };
      const counts = projectCounts(company, query) as Record<string, string>;
      // Both sides are in the same order: budget, receipts, contracts, payments. Every total is
      // compared with the sum of its list as displayed.
      expect(
        [
          counts['budgetCount'],
          counts['recevableCount3'],
          counts['contractInfoCount'],
          counts['projectPayCount'],
        ].map((count) => wholeCents([count])),
      ).toEqual(
        [
          budgetOf(company, query).map(({ strMoney }) => strMoney),
          receiptsOf(company, query).map(({ hkMoney }) => hkMoney),
          contractsOf(company, query).map(({ strMoney }) => strMoney),
          paymentsOf(company, query).map(({ fkje }) => fkje),
        ].map(wholeCents),
      );
    }
  }
  for (const settlement of company.settlements) {
    // Lines are rounded to cents before adding, so the total has to match what a reader would get
    // from the rows shown.
    const lines = settlement.lines.map(({ notaxmoney }) => notaxmoney.toFixed(2));
    expect(wholeCents([settlementCounts(settlement).notaxmoney])).toBe(wholeCents(lines));
  }
});

it('counts a payment for its project once it is approved to the end', () => {
  // The spaces around the number are deliberate: the figures have to find the project all the
  // same.
  const query = { num: ' Z1001 ', pay_type: '0', budget: '1' };
  const paid = () => wholeCents([String(projectCounts(world.company, query)['projectPayCount'])]);
  const before = paid();
  const line = (project_num: string, pay: string) => ({ project_num, pay });
  const wFormDeptPayDeList = [line('Z1001', '0.1'), line('Z0000', '7'), line('Z1001', '0.2')];
  // The first two should count. The third differs in IM_SELECT5 and must stay out of a query for
  // pay_type 0 and budget 1.
  const flows = [
    submitted(outsourcedPayment, { DIALOG_TEXT1: 'Z1001', NUMBERBOX3: '1200.35' }),
    submitted(divisionPayment, { cost_type: '0', budget: '1', wFormDeptPayDeList }),
    submitted(outsourcedPayment, { DIALOG_TEXT1: 'Z1001', IM_SELECT5: '1' }),
  ];
  // Submitting alone changes nothing; the sum moves once the flows have ended.
  expect(paid()).toBe(before);
  for (const flow of flows) while (!flow.ended) engine.move(flow, 1);
  // 1200.35 gives 120035 cents. Of the division payment, 0.1 and 0.2 give 30, while the 7 belongs
  // to another project.
  expect(paid()).toBe(before + 120035 + 30);
  // The two lines for the project are merged into one payment of 0.30.
  expect(paymentsOf(world.company, query)[0]).toMatchObject({ type: '事业部付款', fkje: '0.30' });
});

it('counts what a trip has cost for its project, as paid to whoever travelled', () => {
  const flow = submitted(travelReimbursement, {});
  while (!flow.ended) engine.move(flow, 1);
  const { project_NUM, cost_SUM } = flow.content.form;
  const [payment] = paymentsOf(world.company, { num: String(project_NUM), budget: '1' });
  expect(payment).toMatchObject({ fkje: '1,115.00', fkdx: applicant.name, type: '差旅报销' });
  expect(cost_SUM).toBe(1115);
});

it('keeps advance funding apart by company and year', () => {
  const year = now().getFullYear();
  // The time has no leading zeros, so the year must be read from such a text as well.
  const left = (companyId: number, of = year, id: unknown = '') =>
    advanceFunding(world, { companyId, year: `${of}-01-05 9:5:3`, id });
  const flow = submitted(outsourcedPayment, { SELECT6: '2', NUMBERBOX3: '1000.1' });
  submitted(outsourcedPayment, { SELECT6: '2', NUMBERBOX3: '0.2' }, branch);
  // With SELECT6 at 1 the payment takes nothing from the funding, as the figures below show.
  submitted(outsourcedPayment, { SELECT6: '1', NUMBERBOX3: '5' });
  // 3000000 less 1000.1 for the head company; the branch has its own 800000, less 0.2.
  expect(left(1000000)).toEqual({ amount: 2998999.9, isSubCompnay: 0 });
  expect(left(1000001)).toEqual({ amount: 799999.8, isSubCompnay: 1 });
  expect(left(1000000, year - 1).amount).toBe(3000000);
  // A payment that came back is not held against itself.
  expect(left(1000000, year, flow.id).amount).toBe(3000000);
});

it('refuses on submit what other flows have left no room for', () => {
  // Here the form goes in as a list of key and value pairs, where other tests send forms as an
  // object.
  const pairs = (form: Fields) => Object.entries(form).map(([key, value]) => ({ key, value }));
  const draw = (NUMBERBOX3: string, from: Person) => {
    const [{ form }] = outsourcedPayment.examples(() => '2021-05-06', world, from);
    const data = { data: pairs({ ...form, SELECT6: '2', NUMBERBOX3 }) };
    engine.submit(from, { instance: { w_flow_definite_id: 1021 }, oper: 1, data });
  };
  // This leaves 0.01 of the branch's 800000, so another 0.02 is too much.
  draw('799999.99', branch);
  expect(() => draw('0.02', branch)).toThrow('垫资费用已超标');
  // The same kind of draw passes for the head company, though it exceeds the 3000000 seen above:
  // there the submit does not refuse.
  draw('9999999', applicant);

  const claim = (outlay_type: number, money_count: number) => {
    const outlay_date = dayText(now());
    const wFormOutlayDetailList = [{ outlay_date, outlay_type, outlay_money: money_count }];
    const forms = { wFormOutlayDetailList, money_count };
    engine.submit(applicant, { instance: { w_flow_definite_id: 2 }, oper: 1, forms });
  };
  claim(1, 300.5);
  // 300.5 and 199.51 make 500.01 and are refused; 199.5 brings the total to exactly 500, which is
  // still accepted. The refused claim must not count towards it.
  expect(() => claim(1, 199.51)).toThrow('交通费累计500.01元');
  claim(1, 199.5);
  claim(2, 50);
  // For type 2 a second claim on the same day is refused whatever its amount.
  expect(() => claim(2, 1)).toThrow('已在');
});

it('lets the chosen person approve, but never the applicant', () => {
  const chosen = ({ h_people_id }: Person) =>
    latest(submitted(outsourcedPayment, { DIALOG_TEXT3: String(h_people_id) }, branch)).receiver;
  // Both flows are submitted by the branch person. Naming somebody else makes that person the
  // receiver; naming oneself falls back to the manager.
  expect([chosen(applicant), chosen(branch)]).toEqual([applicant, manager]);
});

it('refuses a claim with an empty line, or whose total is not that of its lines', () => {
  // Amounts arrive as text or as numbers, and the checks have to cope with a mix of both.
  const submit = (money_count: number, lines: unknown[]) => {
    const wFormOutlayDetailList = lines.map((outlay_money) => ({ outlay_money }));
    const forms = { wFormOutlayDetailList, money_count };
    engine.submit(applicant, { instance: { w_flow_definite_id: 2 }, oper: 1, forms });
  };
  expect(() => submit(0, [])).toThrow('请填写费用明细');
  expect(() => submit(5, ['5', '0.00'])).toThrow('明细金额不能为0');
  expect(() => submit(0.31, ['0.1', 0.2])).toThrow('合计金额与明细不符');
  // The phone adds plain floating-point numbers.
  submit(0.1 + 0.2, ['0.1', 0.2]);
});
