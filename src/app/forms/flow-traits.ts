import { same } from '../models/codes';
import { FieldRight } from '../models/flow';
import { ServerReply, anyResult, ok } from '../models/server-reply';
import { HIDDEN, FREE } from './field-row';

/** The operations of a flow, as the server numbers them. */
export const APPROVE = 1;
export const BACK = 4;
export const FORWARD = 5;
/** Cancels a project, or leads back to the enquiry. */
export const CANCEL = 6;
export const BACK_TO_SALES = 8;

/** How a form's page behaves at the server and towards its user. */
export interface FlowTraits {
  /** The show address gets both ids of a flow or none; otherwise each as it is held. */
  bothIds: boolean;
  /** The show address gets a random number, which keeps old answers away. */
  fresh: boolean;
  /** Submitted at the address that the routing table names, not at the form's own. */
  routed: boolean;
  /** The record is sent with an empty text for all that is nothing, zeros included; otherwise as a copy. */
  blanks: boolean;
  /** The right to a column that the server does not name, and which entry counts when it names one twice. */
  unnamed: FieldRight;
  named: 'first' | 'last';
  /** Operations for which the form must be complete before the opinion is asked for … */
  checkedBefore: number[];
  /** … and those for which it must be so when it is sent with that opinion. */
  checkedAfter: number[];
  /** Operations that need an opinion, with what is said without one. */
  opinions: Record<number, string>;
  /** What counts as a done save. */
  saved: (reply: ServerReply) => boolean;
  /** The ids of every save count, not only those of the first one. */
  adoptsAlways: boolean;
  afterSave: 'stay' | 'inbox';
  afterSubmit: 'back' | 'inbox';
  /** Successes are told, not only seen. */
  tells: boolean;
}

/** Submitted through the routing table, one page back afterwards. */
export const ROUTED: FlowTraits = {
  bothIds: false,
  fresh: true,
  routed: true,
  blanks: true,
  unnamed: HIDDEN,
  named: 'last',
  checkedBefore: [],
  checkedAfter: [APPROVE, BACK, FORWARD, BACK_TO_SALES],
  opinions: { [BACK]: '请输入回退意见!' },
  saved: anyResult,
  adoptsAlways: false,
  afterSave: 'stay',
  afterSubmit: 'back',
  tells: false,
};

/** Stays open after a save, one page back after a submit. */
export const STAY: FlowTraits = {
  bothIds: true,
  fresh: true,
  routed: false,
  blanks: true,
  unnamed: FREE,
  named: 'first',
  checkedBefore: [APPROVE],
  checkedAfter: [APPROVE, BACK, FORWARD, CANCEL, BACK_TO_SALES],
  opinions: { [BACK]: '打回必须填写审批意见' },
  saved: anyResult,
  adoptsAlways: false,
  afterSave: 'stay',
  afterSubmit: 'back',
  tells: true,
};

/** Every success leads to the inbox. Checked on 保存 and 提交 only. */
export const INBOX: FlowTraits = {
  bothIds: false,
  fresh: false,
  routed: false,
  blanks: false,
  unnamed: HIDDEN,
  named: 'last',
  checkedBefore: [],
  checkedAfter: [],
  opinions: { [BACK]: '打回必须填写审批意见' },
  saved: ok,
  adoptsAlways: false,
  afterSave: 'inbox',
  afterSubmit: 'inbox',
  tells: true,
};

/** Only a performance bond follows an earlier bond. What else is saved loses that link: `emptied: bondLink`. */
export const bondLink = (forms: { bidBondType?: unknown }) =>
  same(forms.bidBondType, 2) ? [] : ['relateId', 'wflowTitle'];
