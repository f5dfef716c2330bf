import type { People } from '../company/people';
import { Refusal } from '../refusal';
import { text } from '../replies';
import { dayText, now, timeText } from '../time';
import type { Person } from '../types';
import type { World } from '../world';
import { Attachments, type Attachment, type AttachmentKeys } from './attachments';
import { complaint, readCustomPost } from './custom-form';
import {
  ACTIONS,
  APPROVE,
  CANCELLED,
  canEdit,
  END,
  FORWARD,
  isFirst,
  SEND_BACK,
  type Action,
  type Fields,
  type FlowDefinition,
  type FlowNode,
} from './definition';
import { DEFINITIONS } from './definitions';
import {
  actionsAt,
  editsAt,
  isHeldBy,
  isOpen,
  latest,
  nodeOf,
  operationName,
  toId,
  type Assignment,
  type Content,
  type Entry,
  type FlowInstance,
  type FlowView,
} from './flow';
import { readRecordPost } from './record-form';

/** What the app posts to save or submit a flow. */
export interface FlowPost extends Fields {
  instance: Fields;
}

/** Flows move from person to person here, by the rules of their definitions. */
export class FlowEngine {
  readonly attachments = new Attachments();
  readonly instances = new Map<number, FlowInstance>();
  private readonly recordNumbers = new Map<string, number>();
  /** New records that were shown with a key, until they are saved. */
  private readonly drafts = new Map<number, FlowInstance>();

  constructor(private readonly world: World) {}

  private get people(): People {
    return this.world.company.people;
  }

  definition(id: unknown): FlowDefinition {
    const definition = DEFINITIONS.find((one) => one.id === toId(id));
    if (!definition) throw new Refusal('没有这个流程');
    return definition;
  }

  /** What a person sees of a flow; without an instance id, a new one of the given definition. */
  view(person: Person, ids: Fields, fresh: () => FlowDefinition): FlowView {
    const [instanceId, entryId] = [ids['w_flow_instance_id'], ids['w_flow_noteoper_id']].map(toId);
    if (!instanceId) {
      const instance = this.draft(fresh(), person);
      const [node] = instance.definition.nodes;
      return { instance, node, actions: node.actions, edits: true };
    }
    const instance = this.instances.get(instanceId);
    if (!instance) throw new Refusal('流程不存在或已被删除');
    const own = instance.entries.filter((entry) => isHeldBy(entry, person));
    const entry = own.find(({ id }) => id === entryId) ?? own.at(-1);
    const node = nodeOf(instance, entry);
    // Only the open entry itself gives rights: a list that is out of date shows the flow, no more.
    return entry?.id === entryId && isOpen(entry)
      ? {
          instance,
          entry,
          node,
          actions: actionsAt(entry, node),
          edits: editsAt(entry, node, instance.content.form),
        }
      : { instance, entry, node, actions: [], edits: false };
  }

  save(person: Person, post: FlowPost): FlowInstance {
    const task = this.task(person, post.instance, post['forms']);
    allow(task, 'save');
    task.instance.content = this.read(task, post);
    return this.keep(task.instance);
  }

  /** Approves, sends back or cancels, as the posted operation says. */
  submit(person: Person, post: FlowPost): void {
    const task = this.task(person, post.instance, post['forms']);
    const oper = Number(post['oper']);
    const opinion = text(post['reviewresult']);
    // At a forwarded entry some forms send 5 for every button: each is the answer.
    const possible =
      oper === FORWARD
        ? !!task.entry?.asker
        : oper > 0 && task.actions.some((name) => ACTIONS[name].oper === oper);
    if (!possible) throw new Refusal('当前节点不支持该操作');
    if (oper === SEND_BACK && !opinion) throw new Refusal('打回必须填写审批意见');
    const content = this.read(task, post);
    const missing = oper === APPROVE && task.edits && complaint(this.world, task, content);
    if (missing) throw new Refusal(missing);
    const { definition } = task.instance;
    if (oper === APPROVE && task.edits && isFirst(definition, task.node)) {
      definition.claim?.({ ...task.instance, content }, this.world);
    }
    this.whole(task.instance, () => {
      task.instance.content = content;
      this.move(this.keep(task.instance), oper, opinion);
    });
  }

  /** A step that fails on its way leaves the flow as it was. */
  private whole(instance: FlowInstance, step: () => void): void {
    const { id, content, entries } = instance;
    const [count, last] = [entries.length, { ...entries.at(-1) }];
    const draft = this.drafts.get(instance.pid);
    try {
      step();
    } catch (error) {
      if (!id) this.instances.delete(instance.id);
      if (draft) this.drafts.set(draft.pid, draft);
      entries.length = count;
      Object.assign(entries.at(-1) ?? {}, last);
      Object.assign(instance, { id, content, ended: '' });
      throw error;
    }
  }

  /** Asks somebody else; the answer comes back to whoever asked. */
  forward(person: Person, ids: Fields, to: unknown, opinion: string): void {
    const task = this.task(person, ids);
    if (!task.entry) throw new Refusal('您还没有保存，请先保存！');
    allow(task, 'zf');
    const receiver = this.people.all.find(({ h_people_id }) => h_people_id === toId(to));
    if (!receiver) throw new Refusal('请选择转发人员');
    if (isHeldBy(task.entry, receiver)) throw new Refusal('不能转发给自己');
    this.handOver(task.instance, receiver, opinion);
  }

  remove(person: Person, ids: Fields): void {
    const task = this.task(person, ids);
    if (!task.entry) throw new Refusal('您还没有保存，请先保存！');
    allow(task, 'delete');
    this.instances.delete(task.instance.id);
    this.attachments.removeAllOf(task.instance);
  }

  draft(definition: FlowDefinition, applicant: Person): FlowInstance {
    const own = 'fields' in definition ? undefined : definition;
    const content = { form: own?.blank(applicant, this.world) ?? {}, lines: [], header: {} };
    const pid = own?.keyed ? this.world.nextId() : 0;
    const draft = { id: 0, pid, definition, applicant, content, entries: [], ended: '' };
    if (pid) this.drafts.set(pid, draft);
    return draft;
  }

  /** A flow that is saved for the first time gets its ids, and its applicant the first entry. */
  keep(instance: FlowInstance): FlowInstance {
    if (instance.id) return instance;
    const { applicant, definition } = instance;
    instance.id = this.world.nextId();
    instance.pid ||= this.world.nextId();
    this.drafts.delete(instance.pid);
    this.instances.set(instance.id, instance);
    this.open(instance, { node: definition.nodes[0].name, receiver: applicant, cause: APPROVE });
    definition.started?.(instance, this.world);
    return instance;
  }

  /** The flow of a business record, which may be a new one that was only shown. */
  under(key: unknown): FlowInstance | undefined {
    const pid = toId(key);
    return this.drafts.get(pid) ?? this.find((one) => one.pid === pid);
  }

  /** Also a new one that was only shown. */
  find(fits: (flow: FlowInstance) => boolean): FlowInstance | undefined {
    return [...this.drafts.values(), ...this.instances.values()].find(fits);
  }

  /** The same where a person may change a column just now: some lists are stored without their form. */
  openedFor(person: Person, key: unknown, column: string): FlowInstance {
    const flow = this.under(key);
    if (!flow) throw new Refusal('流程不存在或已被删除');
    const own = flow.id || flow.applicant === person;
    const [w_flow_instance_id, w_flow_noteoper_id] = [flow.id, flow.entries.at(-1)?.id];
    const { edits, node } = this.view(
      person,
      { w_flow_instance_id, w_flow_noteoper_id },
      () => flow.definition,
    );
    if (!own || !edits || !canEdit(node, column, flow.content.form))
      throw new Refusal('当前节点不能修改');
    return flow;
  }

  /** Closes the open entry and opens the next one, or ends the flow. */
  move(instance: FlowInstance, oper: number, opinion = ''): void {
    const entry = latest(instance);
    const node = nodeOf(instance, entry);
    const next = entry.asker ?? this.following(instance, node, oper);
    const { definition } = instance;
    this.close(entry, operationName(definition, entry, node, oper), opinion);
    if (typeof next === 'string') instance.ended = next;
    else this.open(instance, next);
    if (entry.asker) return;
    definition.moved?.(instance, { node: node.name, oper }, this.world);
    if (instance.ended === END) this.book(instance);
  }

  /** What an approved flow changes in the company. */
  private book(instance: FlowInstance): void {
    const { id, definition, applicant, content, entries } = instance;
    const paid = definition.payments?.(content.form, this.world) ?? [];
    const date = entries[0].accepted.slice(0, 10);
    const division = applicant.division_name;
    this.world.company.payments.unshift(
      ...paid.map((payment) => ({
        ...payment,
        payee: payment.payee || applicant.name,
        flow: id,
        date,
        division,
      })),
    );
    definition.approved?.(instance, this.world);
  }

  /**
   * Approves on until the flow waits at a node, which one person may get. Nodes that the record
   * doesn't ask for are reached all the same.
   */
  bringTo(instance: FlowInstance, name: string, receiver?: Person): void {
    const { nodes } = instance.definition;
    const place = (node: string) => nodes.findIndex((one) => one.name === node);
    if (place(name) < 0) throw new Refusal(`没有这个节点：${name}`);
    while (latest(instance).node !== name) {
      const here = place(latest(instance).node);
      const next = this.following(instance, nodes[here], APPROVE);
      const there = typeof next === 'string' ? nodes.length : place(next.node);
      if (here < there && there <= place(name)) this.move(instance, APPROVE, '同意');
      else {
        this.close(latest(instance), ACTIONS.submit.label, '同意');
        this.open(instance, this.assignment(instance, nodes[place(name)], APPROVE));
      }
    }
    if (receiver) latest(instance).receiver = receiver;
  }

  /** The assignment that an operation leads to, or how it ends the flow. */
  private following(instance: FlowInstance, node: FlowNode, oper: number): Assignment | string {
    const { content, definition } = instance;
    const { nodes } = definition;
    const onward = nodes
      .slice(nodes.indexOf(node) + 1)
      .find(({ when }) => when?.(content.form) ?? true);
    const usual = { 1: onward?.name ?? END, 6: CANCELLED }[oper] ?? nodes[0].name;
    const name = node.leads?.[oper] ?? usual;
    const next = nodes.find((one) => one.name === name);
    return next ? this.assignment(instance, next, oper) : name;
  }

  private assignment(instance: FlowInstance, node: FlowNode, cause: number): Assignment {
    const { applicant, content, manager } = instance;
    const chosen = this.people.find(toId(node.chosen && content.form[node.chosen]));
    const receiver = this.people.holder(node.holder, applicant, manager ?? chosen);
    if (!receiver) throw new Refusal('找不到下一节点的处理人');
    return { node: node.name, receiver, cause };
  }

  handOver(instance: FlowInstance, receiver: Person, opinion: string): void {
    const asker = latest(instance);
    this.close(asker, ACTIONS.zf.label, opinion);
    this.open(instance, { node: asker.node, receiver, cause: FORWARD, asker });
  }

  attach(
    keys: AttachmentKeys,
    filename: string,
    bytes: Uint8Array<ArrayBuffer>,
    uploader: Person,
  ): Attachment {
    return this.attachments.add({ ...keys, id: this.world.nextId(), filename, bytes, uploader });
  }

  /** Record numbers run on for each flow and day. */
  recordNumber(definitionId: unknown): string {
    const { id } = this.definition(definitionId);
    const series = `${String(id).padStart(2, '0')}${dayText(now()).replaceAll('-', '')}`;
    const number = (this.recordNumbers.get(series) ?? 0) + 1;
    this.recordNumbers.set(series, number);
    return `BX${series}${String(number).padStart(4, '0')}`;
  }

  /** The new flow that a person starts or the open entry that is theirs; no other can be acted on. */
  private task(person: Person, ids: Fields, record?: unknown): FlowView {
    const view = this.view(person, ids, () => this.definition(ids['w_flow_definite_id']));
    const { instance, actions } = view;
    if (!instance.id && 'keyed' in instance.definition) {
      const key = toId((record as Fields | undefined)?.[instance.definition.keyField]);
      const shown = this.drafts.get(key);
      if (shown?.applicant === person && shown.definition === instance.definition)
        return { ...view, instance: shown };
      if (key && this.under(key)?.id) throw new Refusal('该流程已经保存过，请从列表中打开');
    }
    if (!instance.id || actions.length) return view;
    if (instance.ended) throw new Refusal('流程已结束，不能再处理');
    throw new Refusal(
      latest(instance).id === toId(ids['w_flow_noteoper_id'])
        ? '该任务不属于您，不能处理'
        : '该任务已经处理过，请刷新列表后再试',
    );
  }

  private open(instance: FlowInstance, { node, receiver, agent, cause, asker }: Assignment): void {
    const accepted = timeText(now());
    const blank = { reviewed: '', operation: '', opinion: '' };
    const id = this.world.nextId();
    instance.entries.push({ id, node, receiver, agent, cause, asker, accepted, ...blank });
  }

  private close(entry: Entry, operation: string, opinion: string): void {
    Object.assign(entry, { reviewed: timeText(now()), operation, opinion });
  }

  /** Where the node changes nothing, the record stays as it was, whatever is posted. */
  private read({ instance, node, edits }: FlowView, post: FlowPost): Content {
    if (!edits) return instance.content;
    return 'fields' in instance.definition
      ? readCustomPost(instance.definition, node, instance.content, post)
      : readRecordPost(this.world, instance.definition, node, instance.content, post);
  }
}

function allow({ actions }: FlowView, action: Action): void {
  if (!actions.includes(action)) throw new Refusal(`当前节点不能${ACTIONS[action].label}`);
}
