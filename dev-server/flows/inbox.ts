/*
 * Builds the rows of a person's task list from the flows held in memory. Each listed instance in
 * which the person holds an entry becomes one task, which is sorted into a tab by its state,
 * ordered by time, turned into a row and then matched against the title search. Paging comes last,
 * so it works on rows that have already been filtered.
 */
import { page, startOf, type Page } from '../paging';
import type { Person } from '../types';
import type { World } from '../world';
import { formAddress } from './definition';
import { currentNode, isHeldBy, isOpen, latest, type Entry, type FlowInstance } from './flow';

const PENDING = 1;
const HANDLED = 2;
const CLOSED = 3;

interface Task {
  instance: FlowInstance;
  /** The person's own latest entry of the flow. */
  entry: Entry;
}

/** One tab of a person's inbox, the latest task first. */
export function inbox(world: World, person: Person, query: Record<string, string>) {
  // Lower-cased here because the row titles are lower-cased too; an empty search matches each
  // title.
  const title = (query['title'] ?? '').trim().toLowerCase();
  const tasks = [...world.flows.instances.values()].flatMap((instance): Task[] => {
    // The last entry held decides, so somebody who had a flow twice sees it once, in the state of
    // the later turn.
    const entry = instance.entries.findLast((one) => isHeldBy(one, person));
    return entry && !instance.definition.unlisted ? [{ instance, entry }] : [];
  });
  const rows = tasks
    .filter((task) => tabOf(task) === Number(query['status'] || PENDING))
    .sort((one, other) => (sortKey(one) < sortKey(other) ? 1 : -1))
    .map((task) => inboxRow(world, task))
    .filter((row) => row.title.toLowerCase().includes(title));
  const found = page(rows, query);
  return query['getCount'] === '1' ? found : { ...found, totalCount: roughTotal(found, query) };
}

/** Counting is dear, so a list that goes on only says so: as if there was one more page. */
function roughTotal({ rows, totalCount }: Page<unknown>, query: Record<string, string>): number {
  // With a start of 0, 10 rows and 35 in total, held is 10 and the answer 20. Once nothing
  // follows, the true total is returned.
  const held = startOf(query) + rows.length;
  return totalCount > held ? held + rows.length : totalCount;
}

/**
 * An ended flow is closed even if the person's own entry would still count as open.
 */
function tabOf({ instance, entry }: Task): number {
  if (instance.ended) return CLOSED;
  return isOpen(entry) ? PENDING : HANDLED;
}

function sortKey({ instance, entry }: Task): string {
  // An ended flow sorts by its last review, whoever did it; a running one by the person's own
  // review or, before that, by when the entry was accepted.
  const time = instance.ended ? latest(instance).reviewed : entry.reviewed || entry.accepted;
  return `${time} ${entry.id}`;
}

export function flowTitle(world: World, { applicant, definition, content }: FlowInstance): string {
  // Empty parts are dropped before joining, and without a subject the colon goes as well.
  const subject = definition
    .subject?.(content.form, content.lines, world)
    .filter(Boolean)
    .join('，');
  return `${applicant.name}的${definition.name}${subject ? `：${subject}` : ''}`;
}

export function inboxRow(world: World, { instance, entry }: Task) {
  const { definition, applicant, id } = instance;
  return {
    title: flowTitle(world, instance),
    agent: entry.agent ? 1 : 0,
    proposer: applicant.name,
    noteNow: currentNode(instance),
    key: definition.key,
    name: definition.name,
    w_flow_definite_id: definition.id,
    id,
    taskid: entry.id,
    url: `${formAddress(definition)}&w_flow_instance_id=${id}&w_flow_noteoper_id=${entry.id}`,
  };
}
