import { dayText, daysAfter, now } from '../time';
import type { Fields, Person } from '../types';
import type { World } from '../world';
import { APPROVE, END, type FlowDefinition } from './definition';
import type { FlowInstance } from './flow';

export interface Start {
  definition: FlowDefinition;
  applicant: Person;
  /** Decides in place of the head of the applicant's division. */
  manager?: Person;
  /** Which of the flow's examples it is filled in with, by a running number. */
  example?: number;
  /** Members that replace those of the example. */
  form?: Fields;
  lines?: Fields[];
  /** Where the flow waits; with the applicant when left out. */
  node?: string;
  /** Who holds it there, where it isn't whose turn it would be. */
  holder?: Person;
}

/** Starts a filled-in flow and takes it to one of its nodes. */
export function startFlow(world: World, start: Start): FlowInstance {
  const { definition, applicant, manager, example = 0, node, holder } = start;
  const { flows } = world;
  const day = (days: number) => dayText(daysAfter(now(), days));
  const examples = definition.examples(day, world, applicant);
  const { form, lines = [], files = {} } = examples[example % examples.length] ?? { form: {} };
  const instance = flows.draft(definition, applicant);
  instance.manager = manager;
  instance.content = {
    form: { ...instance.content.form, ...form, ...start.form },
    lines: start.lines ?? lines,
    header: {},
  };
  flows.keep(instance);
  const keys = { definite: definition.id, type: '0', key: String(instance.pid) };
  for (const [filename, text] of Object.entries(files)) {
    flows.attach(keys, filename, new TextEncoder().encode(text), applicant);
  }
  if (node) flows.bringTo(instance, node, holder);
  return instance;
}

/** Somebody's newest approved flow of a kind that `fits`; one is approved where there is none. */
export function approvedFlow(
  world: World,
  definition: FlowDefinition,
  applicant: Person,
  fits: (flow: FlowInstance) => boolean = () => true,
): FlowInstance {
  const { flows } = world;
  const own = [...flows.instances.values()].filter(
    (flow) => flow.definition === definition && flow.applicant === applicant && flow.ended === END,
  );
  const found = own.findLast(fits);
  if (found) return found;
  const fresh = startFlow(world, { definition, applicant });
  const { form } = fresh.content;
  const day = (days: number) => dayText(daysAfter(now(), days));
  Object.assign(form, definition.settled?.(form, day, world));
  while (!fresh.ended) flows.move(fresh, APPROVE, '同意');
  return fresh;
}
