import type { Person } from '../types';
import { APPROVE, SEND_BACK } from './definition';
import { DEFINITIONS } from './definitions';
import type { FlowEngine } from './engine';
import { latest, type FlowInstance } from './flow';
import { dateText, daysAfter } from './time';

const MINUTE = 60000;

/** Saves a filled-in flow: the examples of one definition after the other, by a running number. */
function fillIn(
  engine: FlowEngine,
  number: number,
  applicant: Person,
  manager?: Person,
  definitions = DEFINITIONS,
): FlowInstance {
  const definition = definitions[number % definitions.length];
  const examples = definition.examples((days) => dateText(daysAfter(engine.clock(), days)));
  const example = examples[Math.floor(number / definitions.length) % examples.length];
  const instance = engine.draft(definition, applicant);
  const form = { ...instance.content.form, ...example.form };
  instance.content = { form, lines: example.lines ?? [], header: {} };
  instance.manager = manager;
  engine.keep(instance);
  for (const [filename, text] of Object.entries(example.files ?? {})) {
    const bytes = new TextEncoder().encode(text);
    engine.attach(
      { definite: definition.id, type: '', key: String(instance.pid) },
      filename,
      bytes,
      applicant,
    );
  }
  return instance;
}

/** Lets flows happen in the past, in working hours. */
class Past {
  private number = 0;
  private time: Date;

  constructor(
    private readonly engine: FlowEngine,
    days: number,
    private readonly definitions = DEFINITIONS,
  ) {
    this.time = daysAfter(new Date(), -days);
    engine.clock = () => this.time;
  }

  /** A saved flow that its applicant still holds. */
  draft(applicant: Person, manager?: Person): FlowInstance {
    this.pass(53);
    return fillIn(this.engine, this.number++, applicant, manager, this.definitions);
  }

  /** A flow that waits for the applicant's manager. */
  submitted(applicant: Person, manager?: Person): FlowInstance {
    const instance = this.draft(applicant, manager);
    this.engine.move(instance, APPROVE);
    return instance;
  }

  returned(applicant: Person, opinion: string, manager?: Person): void {
    const instance = this.submitted(applicant, manager);
    this.pass(20);
    this.engine.move(instance, SEND_BACK, opinion);
  }

  finished(applicant: Person, manager?: Person): void {
    const instance = this.submitted(applicant, manager);
    while (!instance.ended) {
      this.pass(20);
      this.engine.move(instance, APPROVE, '同意');
    }
  }

  private pass(minutes: number): void {
    this.time = new Date(this.time.getTime() + minutes * MINUTE);
    while (this.time.getDay() % 6 === 0 || this.time.getHours() < 9 || this.time.getHours() > 17) {
      this.time = new Date(this.time.getTime() + 60 * MINUTE);
    }
  }
}

/** What stands in the inboxes when the servers start. */
export function seedFlows(engine: FlowEngine): void {
  const { all } = engine.people;
  const sales = all.find(({ name }) => name === '张伟');
  const assistant = all.find(({ name }) => name === '李娜');
  if (!sales || !assistant) return;
  const colleagues = all.filter((person) => person !== sales && person.positionname !== '总经理');
  const colleague = (index: number) => colleagues[index % colleagues.length];
  const { clock } = engine;

  const lastMonth = new Past(engine, 35);
  for (let index = 0; index < 22; index++) lastMonth.finished(colleague(index), sales);
  for (let index = 0; index < 3; index++) lastMonth.finished(sales);
  for (let index = 0; index < 6; index++) {
    const instance = lastMonth.submitted(colleague(index * 2), sales);
    engine.move(instance, APPROVE, '同意，请继续办理');
  }
  lastMonth.submitted(sales);

  // His own money, so that new claims meet earlier ones.
  const payments = DEFINITIONS.filter(({ menu }) => menu === '财务流程');
  const spent = new Past(engine, 20, payments);
  for (let index = 0; index < payments.length; index++) spent.finished(sales);
  spent.returned(sales, '请补充说明后重新提交');

  const lastWeek = new Past(engine, 10);
  lastWeek.returned(assistant, '日期与项目验收冲突，请调整后重新提交', sales);
  lastWeek.draft(assistant);
  for (let index = 0; index < 42; index++) lastWeek.submitted(colleague(index), sales);
  const asking = lastWeek.submitted(colleague(5), colleague(4));
  engine.handOver(asking, sales, '请从销售角度给个意见');
  latest(lastWeek.submitted(colleague(6), colleague(2))).agent = sales;
  engine.handOver(lastWeek.submitted(colleague(7), sales), assistant, '请核对一下相关数据');

  engine.clock = clock;
}

export interface PendingOptions {
  /** How many flows; three when left out. */
  count?: number;
  /** Whose flows; from then on, the account decides alone on all flows of that person. */
  applicant?: Person;
  /** Only flows with this key. */
  key?: string;
}

/** Submits flows that now wait for one person. */
export function seedPending(
  engine: FlowEngine,
  person: Person,
  { count = 3, applicant, key }: PendingOptions,
): FlowInstance[] {
  if (applicant) engine.people.reportTo(applicant, person);
  const others = engine.people.all.filter(({ h_people_id }) => h_people_id !== person.h_people_id);
  const definitions = DEFINITIONS.filter((definition) => !key || definition.key === key);
  return Array.from({ length: count }, (_, index) => {
    const from = applicant ?? others[index % others.length];
    const instance = fillIn(engine, index, from, person, definitions);
    engine.move(instance, APPROVE);
    return instance;
  });
}
