import { Refusal } from '../refusal';
import { asOf, dayText, daysAfter, now } from '../time';
import type { Person } from '../types';
import type { World } from '../world';
import { APPROVE, SEND_BACK, type Fields, type FlowDefinition } from './definition';
import { DEFINITIONS, FLOW_GROUPS } from './definitions';
import { latest, type FlowInstance } from './flow';
import { inboxRow } from './inbox';
import { startFlow } from './start';

const MINUTE = 60000;

/** Lets flows happen in the past, in working hours: the examples of one definition after the other. */
class Past {
  private number = 0;
  private time: Date;

  constructor(
    private readonly world: World,
    days: number,
    private readonly definitions: FlowDefinition[],
  ) {
    this.time = daysAfter(now(), -days);
  }

  /** A saved flow that its applicant still holds. */
  draft(applicant: Person, manager?: Person): FlowInstance {
    const example = numbered(this.definitions, this.number++);
    return this.after(53, () => startFlow(this.world, { ...example, applicant, manager }));
  }

  /** A flow that waits for the applicant's manager. */
  submitted(applicant: Person, manager?: Person): FlowInstance {
    const instance = this.draft(applicant, manager);
    this.after(0, () => this.world.flows.move(instance, APPROVE));
    return instance;
  }

  returned(applicant: Person, opinion: string, manager?: Person): void {
    const instance = this.submitted(applicant, manager);
    this.after(20, () => this.world.flows.move(instance, SEND_BACK, opinion));
  }

  finished(applicant: Person, manager?: Person): void {
    const instance = this.submitted(applicant, manager);
    const { definition, content } = instance;
    const day = (days: number) => dayText(daysAfter(this.time, days));
    Object.assign(content.form, definition.settled?.(content.form, day, this.world));
    while (!instance.ended) {
      this.after(20, () => this.world.flows.move(instance, APPROVE, '同意'));
    }
  }

  /** What happens so many minutes later, or in the next working hour. */
  after<Result>(minutes: number, happen: () => Result): Result {
    this.time = new Date(this.time.getTime() + minutes * MINUTE);
    while (this.time.getDay() % 6 === 0 || this.time.getHours() < 9 || this.time.getHours() > 17) {
      this.time = new Date(this.time.getTime() + 60 * MINUTE);
    }
    return asOf(this.time, happen);
  }
}

/** Definitions take turns, and with each round the next of their examples. */
const numbered = (definitions: FlowDefinition[], number: number) => ({
  definition: definitions[number % definitions.length],
  example: Math.floor(number / definitions.length),
});

/** What stands in the inboxes when the servers start. */
export function seedFlows(world: World): void {
  const { flows, company } = world;
  const [sales, assistant] = company.people.of('销售部');
  const colleagues = company.people.all.filter(
    (person) => person !== sales && person.positionname !== '总经理',
  );
  const colleague = (index: number) => colleagues[index % colleagues.length];

  const usual = DEFINITIONS.filter(({ ownSeeds }) => !ownSeeds);
  const lastMonth = new Past(world, 35, usual);
  for (let index = 0; index < 22; index++) lastMonth.finished(colleague(index), sales);
  for (let index = 0; index < 3; index++) lastMonth.finished(sales);
  for (let index = 0; index < 6; index++) {
    const instance = lastMonth.submitted(colleague(index * 2), sales);
    lastMonth.after(5, () => flows.move(instance, APPROVE, '同意，请继续办理'));
  }
  lastMonth.submitted(sales);

  // His own money, so that new claims meet earlier ones.
  const payments = usual.filter(({ menu }) => menu === '财务流程');
  const spent = new Past(world, 20, payments);
  for (let index = 0; index < payments.length; index++) spent.finished(sales);
  spent.returned(sales, '请补充说明后重新提交');

  const lastWeek = new Past(world, 10, usual);
  lastWeek.returned(assistant, '日期与项目验收冲突，请调整后重新提交', sales);
  lastWeek.draft(assistant);
  for (let index = 0; index < 42; index++) lastWeek.submitted(colleague(index), sales);
  const asking = lastWeek.submitted(colleague(5), colleague(4));
  lastWeek.after(5, () => flows.handOver(asking, sales, '请从销售角度给个意见'));
  latest(lastWeek.submitted(colleague(6), colleague(2))).agent = sales;
  const asked = lastWeek.submitted(colleague(7), sales);
  lastWeek.after(5, () => flows.handOver(asked, assistant, '请核对一下相关数据'));

  for (const { seed } of FLOW_GROUPS) seed?.(world);
}

export interface PendingOptions {
  /** How many flows; one when left out. */
  count?: number;
  /** Whose flows; from then on, the account decides alone on all flows of that person. */
  applicant?: Person;
  /** Only flows with this id, or this key. */
  id?: number;
  key?: string;
  /** The node where they wait; the first one after the applicant's when left out. */
  node?: string;
  /** Members of the record that replace those of the example. */
  form?: Fields;
  lines?: Fields[];
}

/** Starts flows that now wait for one person, and gives their rows in that person's inbox. */
export function seedPending(
  world: World,
  person: Person,
  { count = 1, applicant, id, key, node, form, lines }: PendingOptions = {},
) {
  const { people } = world.company;
  if (applicant) people.reportTo(applicant, person);
  const others = people.all.filter((other) => other !== person);
  const definitions = DEFINITIONS.filter(
    (definition) => (!key || definition.key === key) && (!id || definition.id === id),
  );
  if (!definitions.length) throw new Refusal('没有这个流程');
  return Array.from({ length: count }, (_, index) => {
    const start = numbered(definitions, index);
    const { nodes } = start.definition;
    const isOwn = nodes.find(({ name }) => name === node)?.holder === 'applicant';
    const from = isOwn ? person : (applicant ?? others[index % others.length]);
    const place = { applicant: from, manager: person, node, holder: person };
    const instance = startFlow(world, { ...start, ...place, form, lines });
    if (!node) world.flows.move(instance, APPROVE);
    return inboxRow(world, { instance, entry: latest(instance) });
  });
}
