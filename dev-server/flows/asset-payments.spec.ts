/*
 * Takes one approved purchase request through its payment, from the offer to the refusal of a
 * second payment. The test calls the server as the applicant, and reads the stored flow directly
 * to see what was really kept.
 */
import { expect, it } from 'vitest';
import { callerOf } from '../testing';
import type { Fields } from '../types';
import { World } from '../world';
import { requestToPay } from './definitions/assets/asset-payment';

it('offers what was approved for payment, and pays it once', async () => {
  const world = new World();
  const [applicant, manager] = [world.hire({}), world.hire({})];
  world.company.people.reportTo(applicant.person, manager.person);
  const request = requestToPay(world, applicant.person, 'Y');
  const call = async (name: string, body?: Fields) => {
    const options = body && { method: 'POST', body: JSON.stringify(body) };
    return (await callerOf(world)(applicant, `workflow/fixedassetspay/${name}`, options)).json();
  };
  const show = () => call('show?w_flow_definite_id=25&status=new');

  // Both forms are fetched before either is submitted, so both still offer the same request. That
  // is what lets the second one arrive too late.
  const payments = [await show(), await show()];
  expect(payments[0]).toMatchObject({
    fixedassetsType: '固定资产',
    fixedassets2: [{ w_flow_instance_id: request.id, w_flow_noteoper_id: expect.any(Number) }],
    forms: { costSum: 16557, wFormFixedassetsPayDes: [{ subTotal: 11160 }, { subTotal: 5397 }] },
  });
  // What the applicant may not change stays, whatever is posted.
  const [first, second] = payments.map(({ instance, forms }) => ({
    instance,
    forms: { ...forms, costSum: 1 },
    oper: 1,
  }));
  // The posted total is 1, yet the stored one must remain 11160 + 5397 = 16557.
  expect(await call('submit', first)).toMatchObject({ result: 1 });
  const [paid] = [...world.flows.instances.values()].slice(-1);
  expect(paid.content.form['costSum']).toBe(16557);
  expect(await call('submit', second)).toMatchObject({
    result: 0,
    message: '关联的采购申请已在其他流程中付款',
  });
  // Once paid, the request is no longer offered in a new form.
  expect((await show()).fixedassets2).toEqual([]);
});
