/*
 * Translates between the stored content of a flow and the field descriptions and pairs that the
 * app works with. `customRecord` draws a record for a view, `readCustomPost` merges a post into
 * the stored content, and `complaint` names what still keeps that content from moving on. All of
 * them ask the rights of the node, and they do so with the form as it was stored before the post,
 * so a posted value can't open or close columns for itself.
 */
import { recordsIn } from '../records';
import type { World } from '../world';
import {
  canEdit,
  isHidden,
  type CustomFlow,
  type Fields,
  type FlowNode,
  type MetaField,
} from './definition';
import { DIALOGS } from './dialogs';
import type { Content, FlowView } from './flow';
import { header } from './header';

/** The record of a flow that the app draws from field descriptions. */
export function customRecord(world: World, flow: CustomFlow, view: FlowView): Fields {
  const { form, lines } = view.instance.content;
  // The preset steps in only where nothing is stored; an empty text or a zero that is stored
  // stays.
  const draw = (fields: MetaField[], values: Fields) =>
    fields.map((field) => drawn(world, field, values[field.sql] ?? field.preset ?? '', view));
  const { lineFields } = flow;
  return {
    instance: header(view),
    forms: { id: flow.id * 10, forms: draw(flow.fields, form) },
    ...(lineFields && {
      subList: [
        {
          id: subFormId(flow),
          // A new flow brings one line, the model of those that the user adds.
          forms: (view.instance.id ? lines : [{}]).map((line) => draw(lineFields, line)),
        },
      ],
    }),
    action: view.actions.map((name) => ({ name })),
    isedit: view.edits ? 1 : 0,
    readonly: !view.edits,
  };
}

/**
 * Flow 12 has the form id 120 and the sub-form id 121. Posted lines are found by this number with
 * a strict comparison, so both directions have to use this function.
 */
const subFormId = ({ id }: CustomFlow): number => id * 10 + 1;

function drawn(
  world: World,
  field: MetaField,
  value: unknown,
  { instance, node, edits }: FlowView,
): Fields {
  // Rights and visibility go by the main form, even when the value belongs to a line.
  const { form } = instance.content;
  const { sql, label, componenttype, options, dialog, optional, computed, hidden } = field;
  // Later parts win: a field with a dialog shows the title of the row whose id is the value, and
  // the bare value where no row matches.
  return {
    sql,
    label,
    componenttype,
    value,
    readOnly: edits && !computed && canEdit(node, sql, form) ? 0 : 1,
    empty: !!optional,
    display: !hidden && !isHidden(node, sql, form),
    hasError: false,
    ...(options && { options }),
    ...(componenttype === 'dialog_text' && {
      text: String(value),
      canNotInput: true,
      detail: [],
      hide: [],
    }),
    ...(dialog && {
      // Some forms keep the picked name as the value, others the id that stands for it.
      text:
        DIALOGS[dialog].rows(world.company).find(({ id }) => id === String(value))?.title ?? value,
      dialogurl: `api/v1/workflow/dialog/${dialog}`,
      dialogSearches: DIALOGS[dialog].searches.map((search) => ({ ...search, value: '' })),
    }),
  };
}

/** Values travel as pairs of key and value. */
interface Posted {
  instance: Fields;
  data?: { data?: unknown };
  subData?: unknown;
}

/** Takes over what the node may change, by key. */
export function readCustomPost(
  flow: CustomFlow,
  node: FlowNode,
  { header: kept, form, lines }: Content,
  { instance, data, subData }: Posted,
): Content {
  // Drops pairs whose column is closed or isn't among the fields. Of two pairs with the same key
  // the later one counts. With only "a" open, the pairs a=1 and b=2 give { a: 1 }.
  const changes = (fields: MetaField[], pairs: unknown): Fields =>
    Object.fromEntries(
      recordsIn(pairs)
        .map(({ key, value }) => [String(key), value] as const)
        .filter(([key]) => canEdit(node, key, form) && fields.some(({ sql }) => sql === key)),
    );
  const { fields, lineFields = [] } = flow;
  const posted = recordsIn(subData).find(({ id }) => id === subFormId(flow))?.['data'];
  // One open column is enough for the posted lines to replace the stored list as a whole; an empty
  // array then clears it. Otherwise the stored lines stay.
  const editsLines = lineFields.some(({ sql }) => canEdit(node, sql, form));
  return {
    header: { ...kept, ...instance },
    form: { ...form, ...changes(fields, data?.data) },
    lines:
      Array.isArray(posted) && editsLines ? posted.map((line) => changes(lineFields, line)) : lines,
  };
}

/**
 * Zero and false count as filled in.
 */
const isEmpty = (value: unknown): boolean => value === undefined || value === null || value === '';

/** What has to be filled in or put right before the flow may move on. */
export function complaint(
  world: World,
  view: FlowView,
  { form, lines }: Content,
): string | undefined {
  const { definition, content: held } = view.instance;
  // A flow with a form of its own has no field descriptions, so only its own complaint is asked.
  const fields = 'fields' in definition ? definition.fields : [];
  // Where the form consists of lines alone, no required field would catch an empty one.
  if ('lineFields' in definition && !fields.length && !lines.length) return '请填写流程明细';
  const missing = fields.filter(
    ({ sql, optional, hidden }) =>
      !optional &&
      !hidden &&
      canEdit(view.node, sql, held.form) &&
      !isHidden(view.node, sql, held.form) &&
      isEmpty(form[sql]),
  );
  // The definition's own check runs only when nothing is missing, so it can count on the required
  // fields open at this node.
  return missing.length
    ? `请填写：${missing.map(({ label }) => label).join('、')}`
    : definition.complaint?.(form, view, world);
}
