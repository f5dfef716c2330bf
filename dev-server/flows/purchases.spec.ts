/*
 * Tests how purchasing handles enquiries, purchase requests and the comparison of offers. The
 * first two cases seed a flow at a given node, show it to the buyer, and submit the record with
 * altered members to see which are refused, ignored or stored. The last one calls the comparison
 * directly on an approved flow. Each test gets a new world in which the buyer decides on the flows
 * of sales.
 */
import { beforeEach, expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Account, Fields } from '../types';
import { World } from '../world';
import { comparison } from './definitions/contracts/orders';
import { purchaseRequest } from './definitions/contracts/purchase-request';
import { seedPending } from './seed';
import { approvedFlow } from './start';

let world: World;
let sales: Account;
let buyer: Account;

beforeEach(() => {
  world = new World();
  sales = world.hire({ name: '销售' });
  buyer = world.hire({ name: '采购', division_name: '采购部', positionname: '部门经理' });
  world.company.people.reportTo(sales.person, buyer.person);
});

async function call(account: Account, address: string, body?: unknown) {
  const init = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) };
  return (await callerOf(world)(account, `workflow/${address}`, init)).json();
}

/** A flow of the sales person's at a node, as the buyer's phone shows it. */
async function shown(path: string, id: number, node: string) {
  const [row] = seedPending(world, buyer.person, { id, node, applicant: sales.person });
  const ids = `w_flow_instance_id=${row.id}&w_flow_noteoper_id=${row.taskid}`;
  return call(buyer, `${path}/show?${ids}`);
}

/**
 * Only the instance comes from the shown record; the forms are passed separately so that a test
 * can tamper with them.
 */
const submit = (path: string, { instance }: Fields, forms: Fields) =>
  call(buyer, `${path}/submit`, { instance, forms, oper: 1, reviewresult: '' });

it('lets purchasing price an enquiry, and leaves to sales what is theirs', async () => {
  const record = await shown('businessenquiry', 52, '采购询价');
  // Takes the id and the supplier list out of the rest, because the posts below put them back in
  // altered form.
  const { wFormBusinessbuyId: pid, wFormBusinessbuyBpList, ...forms } = record.forms;
  const [supplier] = wFormBusinessbuyBpList;
  const lines = forms.wFormBusinessbuyDeList as Fields[];
  const fresh = await call(buyer, `businessenquiry/getNewBpInfo?pid=${pid}`);
  const own = { ...fresh, bpOwner: '2', bpName: '朗禾', contactPeople: '林', contactInfo: '1' };
  const price = { univalence: '12.5', enquiryBpId: own.wFormBusinessbuyBpId, accountPeriod: '60' };
  // Mixes what purchasing may enter with what belongs to sales: the new name of the first
  // supplier, the quantity of 99 and the budget of 1 must all be ignored.
  const sent = (more: Fields, address = '上海') => ({
    ...forms,
    wFormBusinessbuyId: pid,
    contractBudget: 1,
    wFormBusinessbuyBpList: [
      { ...supplier, bpName: '改名' },
      { ...own, contactAddr: address },
    ],
    wFormBusinessbuyDeList: lines.map((line) => ({ ...line, qty: '99', ...price, ...more })),
  });
  const post = (more: Fields, address?: string) =>
    submit('businessenquiry', record, sent(more, address));
  // One gap at a time: first the address is missing, then the warranty, and only the complete post
  // passes.
  expect(await post({ qualityAssurance: '36' }, '')).toMatchObject({
    message: '请输入联系地址!',
  });
  expect(await post({})).toMatchObject({ result: 0, message: '请输入保修期(月)!' });
  expect(await post({ qualityAssurance: '36' })).toMatchObject({ result: 1 });
  // The original quantities add up to 6, so a price of 12.5 gives 75 in total and 25 for the first
  // line with its 2 pieces. Had the posted 99 been taken, the sums would differ.
  expect(world.flows.under(pid)!.content.form).toMatchObject({
    contractBudget: forms.contractBudget,
    sumTotal: 75,
    wFormBusinessbuyBpList: [
      { bpName: supplier.bpName, salesQty: 6 },
      { bpName: '朗禾', enquiryQty: 6, enquiryTotal: 75 },
    ],
    wFormBusinessbuyDeList: [{ qty: '2', total: 25 }, {}, {}],
  });
  // Once the price has been submitted, asking for another supplier row is refused.
  expect(await call(buyer, `businessenquiry/getNewBpInfo?pid=${pid}`)).toMatchObject({ result: 0 });
});

it('takes products of the master only, under their own names', async () => {
  const record = await shown('businessbuy', 51, '产品部确认');
  const { forms } = record;
  const [product] = world.products.approved;
  // The pn and the total of 1 are made up; the product id is the only change meant to be taken.
  const withProduct = (productId: unknown) => ({
    ...forms,
    wFormBusinessbuyDeList: forms.wFormBusinessbuyDeList.map((line: Fields) => ({
      ...line,
      productId,
      pn: '随便',
      total: 1,
    })),
  });
  // An unknown product id is refused. With a known one the stored pn comes from the product
  // master, and the totals stay as they were shown.
  expect(await submit('businessbuy', record, withProduct('X1'))).toMatchObject({ result: 0 });
  await submit('businessbuy', record, withProduct(product.id));
  const { form } = world.flows.under(forms.wFormBusinessbuyId)!.content;
  expect(form).toMatchObject({ sumTotal: forms.sumTotal });
  expect((form['wFormBusinessbuyDeList'] as Fields[])[0]).toMatchObject({
    pn: product.pn,
    total: forms.wFormBusinessbuyDeList[0].total,
  });
});

it('compares the offers behind an order, and refuses for one that nobody was asked about', () => {
  const { pid } = approvedFlow(world, purchaseRequest, sales.person);
  const ask = (ids: string) => comparison({ world, account: sales, query: { ids }, body: {} });
  const { data } = ask(`CGD${pid}-1`);
  expect(data!.head).toHaveLength(5);
  // The last row has five cells like the head; the first two are cut off and the remaining three
  // hold amounts.
  expect(
    data!.rows
      .at(-1)!
      .map(({ name }) => name)
      .slice(2),
  ).toEqual(['¥37,300.00', '¥142,401.50', '¥0.00']);
  // An order without a request behind it gives a result of 0 with a message instead of throwing.
  expect(ask('CGD1-1')).toMatchObject({ result: 0, msg: expect.any(String) });
});
