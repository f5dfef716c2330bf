/*
 * Starts six bid bond flows for one applicant, two for each of three projects: a first one with
 * `bidBondType` '1' and its own return records, and a second one on the same project that waits at
 * RETURN.
 */
import { dayText, daysAfter, now } from '../../../time';
import type { World } from '../../../world';
import type { Fields } from '../../definition';
import { startFlow } from '../../start';
import { bidBond } from './bid-bond';
import { RETURN } from './bond-records';

/** Bonds for the bid and for the contract of one project each: what the second takes over of the first differs. */
export function seedBonds(world: World): void {
  const [manager] = world.company.people.of('销售部');
  const bond = (example: number, node: string, form: Fields) =>
    startFlow(world, { definition: bidBond, applicant: manager, example, node, form });
  const paid = { isPay: '0', payAmount: '36800.50', assistant: '0', serviceFee: '1' };
  const day = (days: number) => dayText(daysAfter(now(), days));
  const part = [{ payDate: day(-10), amount: '10000', payment: '1', remark: '首笔退还' }];
  // The first bonds differ in what came back: nothing for Z1001, 10000 of 36800.50 for Z1002,
  // while Z1003 still stands at 财务付款.
  for (const [projectNum, node, wFormBidBondPayDes] of [
    ['Z1001', RETURN, []],
    ['Z1002', RETURN, part],
    ['Z1003', '财务付款', []],
  ] as const) {
    // The company has to know all three project numbers.
    const { name: projectName } = world.company.project(projectNum)!;
    const form = {
      ...paid,
      projectNum,
      projcetNum: projectNum,
      projectName,
      payDescription: `${projectName}${projectNum}，合同约定履约保证金`,
      realPayDate: `${day(-40)} 10:00:00`,
    };
    bond(1, node, { ...form, bidBondType: '1', wFormBidBondPayDes });
    bond(1, RETURN, form);
  }
}
