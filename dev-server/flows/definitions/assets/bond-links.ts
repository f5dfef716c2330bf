import { amount } from '../../../money';
import { Refusal } from '../../../refusal';
import type { World } from '../../../world';
import type { FlowCall } from '../../definition';
import { isClaimed, isHeldBy, isOpen, latest, type FlowInstance } from '../../flow';
import { BID_BOND, FOR_BID, repaid, RETURN } from './bond-records';

export const bondsOf = ({ flows }: World): FlowInstance[] =>
  [...flows.instances.values()].filter(({ definition }) => definition.id === BID_BOND);

const sameProject = (one: FlowInstance, other: FlowInstance) =>
  !!one.content.form['projectNum'] &&
  String(one.content.form['projectNum']) === String(other.content.form['projectNum']);

/** What of a bond's money has not come back. */
export const outstanding = ({ content: { form } }: FlowInstance) =>
  amount(form['payAmount'] || form['costSum']).minus(repaid(form));

/** The project's bond for the bid whose money is still out. */
export const earlierBond = (world: World, flow: FlowInstance) =>
  bondsOf(world).find(
    (bond) =>
      bond !== flow &&
      sameProject(bond, flow) &&
      String(bond.content.form['bidBondType']) === FOR_BID &&
      !bond.ended &&
      isClaimed(bond) &&
      outstanding(bond).gt(0),
  );

/** A bond that another one of its project takes over, for whoever confirms that one. */
export function linkedBond({ world, account }: FlowCall, relateId: unknown): FlowInstance {
  const bond = world.flows.under(relateId);
  const confirmed = bondsOf(world).some((one) => {
    const entry = latest(one);
    const held = isOpen(entry) && entry.node === RETURN && isHeldBy(entry, account.person);
    return held && one !== bond && !!bond && sameProject(one, bond);
  });
  if (!bond || !confirmed) throw new Refusal('没有可以关联的投标保证金');
  return bond;
}

export const waitsForMoney = (bond: FlowInstance) => !bond.ended && latest(bond).node === RETURN;
