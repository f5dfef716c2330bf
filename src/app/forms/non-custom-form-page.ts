import { Directive, OnInit } from '@angular/core';
import { Query } from '../auth/transport';
import { Check } from '../models/checks';
import { isOn } from '../models/codes';
import {
  ColumnRight,
  FieldRight,
  FlowPage,
  WFlowNoteoper,
  currentEntry,
  rightsIn,
} from '../models/flow';
import { linesOf } from '../models/lines';
import { ServerReply } from '../models/server-reply';
import { WorkFlowInstance, WorkflowStatus } from '../models/workflow';
import { GuardedPage } from '../navigation/page-stack';
import { FREE, HIDDEN, SHOWN } from './field-row';
import { DELETE_QUESTION, FlowIds } from './flow-actions';
import { AuditNames, auditPart, blanked, instancePart } from './flow-bodies';
import { FlowFormPage, doneWith, isForwarded } from './flow-form-page';
import { APPROVE, BACK, BACK_TO_SALES, CANCEL, FORWARD, FlowTraits } from './flow-traits';

type Id = number | string;
type Fields = Record<string, unknown>;

/**
 * What a form page is: `{ ...STAY, path: …, … }`. Its traits decide nearly everything, the rest names the server's
 * addresses and members. What depends on the record is a method of the page.
 */
export interface FlowForm extends FlowTraits {
  /** Path of the form's own addresses below /api/v1/workflow/. */
  path: string;
  /** The flow id that the show request names. */
  showId: number;
  /** Own addresses with the ids in the query or in the body, or the addresses that several forms share. */
  store: 'query' | 'body' | 'shared';
  flowName: string;
  /** The member of the form that holds its business key. */
  key?: string;
  /** The server wants the key as `pid` only once this page has saved the record. */
  latePid?: boolean;
  /** The members that a save empties first. */
  emptied?: (forms: object) => string[];
  /** The flow id in the routing table where it is not the shown one. */
  route?: number;
  /** The server's `disableFlg` locks all that no column governs. */
  lockable?: boolean;
  /**
   * Names of the columns by their position, where the server's own names say nothing. A new one goes last, here and at
   * the server: anywhere else it would shift the rights of all that follow.
   */
  columns?: string[];
  /** How a record that is sent as a copy names its audit members; in capitals where nothing is said. */
  audit?: AuditNames;
  /** Further action names that this page knows. */
  extra?: string[];
  recordNum?: RecordNum;
}

/** A form with a number that the server gives. */
export interface RecordNum {
  /** The form's member for it, and the column whose right governs it. */
  member: string;
  column: string;
  /** The flow for which it is asked, or the form's own path. */
  flowId?: number;
  path?: string;
  /** The flow can be approved without it, or the form's own check asks for it. */
  optional?: boolean;
}

/** The reply of a form's show address. */
export interface WorkflowFormInfo<Forms> {
  instance: WorkFlowInstance;
  forms: Forms;
  action?: { name: string }[];
  columnList?: ColumnRight[];
  /** Chooses between a form's older and newer layout. */
  version?: number | string;
  nodename?: string;
  disableFlg?: boolean;
  [optionList: string]: unknown;
}

interface NumberReply extends ServerReply {
  num?: string;
  record_num?: string;
}

export interface SavedFlow extends ServerReply {
  w_flow_instance_id?: Id;
  w_flow_noteoper_id?: Id;
  pid?: Id;
}

/** The server's action names with their buttons; a button asks for an opinion and sends its code. */
const BUTTONS: Record<string, { text: string; oper?: number }> = {
  save: { text: '保存' },
  back: { text: '回退', oper: BACK },
  first_submit: { text: '提交' },
  submit: { text: '批准', oper: APPROVE },
  zf: { text: '转发', oper: FORWARD },
  delete: { text: '删除' },
  close_project: { text: '项目取消', oper: CANCEL },
  js_back: { text: '技术回退', oper: BACK },
  sw_back: { text: '商务回退', oper: BACK_TO_SALES },
  back_to_cg: { text: '退回采购', oper: BACK_TO_SALES },
  tocg: { text: '回退采购询价', oper: CANCEL },
  shipping: { text: '发货', oper: APPROVE },
  arrival: { text: '确认到货', oper: APPROVE },
};

const KNOWN_TO_ALL = ['save', 'back', 'first_submit', 'submit', 'zf', 'delete'];
/** Every routed form can be cancelled. */
const KNOWN_TO_ROUTED = [...KNOWN_TO_ALL, 'close_project'];

/**
 * A flow with a form page of its own: loads it, knows the user's rights and carries out the footer's actions.
 * A page declares its `flow`, takes `providers: FLOW_ACTIONS`, and overrides the steps that differ.
 */
@Directive()
export abstract class NonCustomFormPage<Forms extends object>
  extends FlowFormPage
  implements FlowPage, GuardedPage, OnInit
{
  abstract readonly flow: FlowForm;

  status: WorkflowStatus = 'new';
  title = '';
  /** Every flow is opened with it; only the generic screen asks there. */
  url?: string;

  instinceInfo?: WorkflowFormInfo<Forms>;
  pid: Id = '';
  reviewresult = '';
  /** Whoever can't see what is missing must be able to give the flow back to those who can. */
  private sendsBack = false;
  /** The flow's entry at the current node, where the server writes its id alike: then it counts answers as such. */
  private W_FORM_NOTEOPER?: WFlowNoteoper;

  get instance() {
    return this.instinceInfo?.instance;
  }

  get forms() {
    return this.instinceInfo?.forms;
  }

  protected get filledIn(): unknown {
    return this.forms;
  }

  protected get kind() {
    return this.flow.path;
  }

  protected get isOpen() {
    return linesOf(this.instinceInfo?.columnList).some(({ edit }) => edit);
  }

  async ngOnInit() {
    await this.flowActions.load(() => this.loadRecord());
  }

  private async loadRecord() {
    const info = await this.erp.getCommonUrlInfo<WorkflowFormInfo<Forms>>(
      this.address('show'),
      this.showQuery(),
    );
    const failure = () => new Error((info as ServerReply | null)?.message || '流程加载失败');
    if (!info?.instance) throw failure();
    const { instance } = info;
    this.instinceInfo = info;
    // Whose flow it is can be seen all the same.
    if (!info.forms) throw failure();
    info.columnList = rightsIn(info.columnList);
    this.pid = this.flow.latePid ? '' : (this.ownKey(info.forms) ?? '');
    const { routed, extra = [] } = this.flow;
    const known = routed ? KNOWN_TO_ROUTED : KNOWN_TO_ALL;
    this.actions = linesOf(info.action)
      .filter(({ name }) => [...known, ...extra].includes(name))
      .map(({ name }) => ({ text: BUTTONS[name].text }));
    this.W_FORM_NOTEOPER = currentEntry(instance, Object.is);
    if (this.id) this.flowActions.found(this.newFlow);
    this.prepare();
    this.afterLoad();
  }

  // What a page may have its own way.

  protected showQuery(): Query {
    const { bothIds, fresh, showId } = this.flow;
    const [id, taskid] = bothIds && !(this.id && this.taskid) ? ['', ''] : [this.id, this.taskid];
    return {
      w_flow_definite_id: showId,
      status: this.status,
      w_flow_instance_id: id,
      w_flow_noteoper_id: taskid,
      ...(fresh && { t: Math.random() }),
    };
  }

  /** Record, buttons and rights are there. For base classes, which call `super.prepare()`; pages have `afterLoad`. */
  protected prepare() {
    // Nothing holds for all forms.
  }

  /** The page's own part of it: there is nothing to call. */
  protected afterLoad() {
    // Most forms have nothing to add.
  }

  /** What the record must have: `this.check(CHECKS)` where it is a table. False: the user has been told. */
  vaildForm() {
    return true;
  }

  /** Before the opinion dialog of an operation; false ends it. */
  protected beforeOpinion(oper: number) {
    const { checkedBefore, recordNum } = this.flow;
    if (checkedBefore.includes(oper) && !this.vaildForm()) return false;
    if (oper !== APPROVE || !recordNum || recordNum.optional) return true;
    // An empty text is a number, too.
    const given = (record: object) => ((record as Fields)[recordNum.member] ?? null) !== null;
    return this.check([[given, '请生成报销单号！', recordNum.column]]);
  }

  /** What is said when the opinion is empty and the operation needs one; the dialog then stays open. */
  protected missingOpinion(oper: number): string {
    return this.flow.opinions[oper] ?? '';
  }

  /** Just before a form is sent or forwarded; may ask the user or the server, and stop it. */
  protected async beforeSend(_oper: number | 'save') {
    return true;
  }

  /** The server has refused a 提交, and the user knows why. */
  protected async afterRefusal(_reply: SavedFlow) {
    // The form stays as it is, for another try.
  }

  protected getInstanceParam(): WorkFlowInstance {
    return instancePart(this.instance!, {
      definite_name: this.flow.flowName,
      w_flow_noteoper_id: this.taskid,
      pid: this.pid,
    });
  }

  protected getFormParam(): Record<string, unknown> {
    const { blanks, key, audit } = this.flow;
    if (blanks) return blanked(this.forms!);
    return {
      ...structuredClone(this.forms!),
      ...(key && { [key]: this.pid }),
      ...auditPart(audit),
    };
  }

  // What the template and the frame use.

  /**
   * What the user may do with a column at the current node. Where two columns decide, the first one shows the row
   * and the second one opens it. What no column governs is free, or locked as a whole.
   */
  right(column = '', changed = column): FieldRight {
    if (changed !== column) return this.right(column).view ? this.shown(changed) : HIDDEN;
    const { columns, lockable, named, unnamed } = this.flow;
    if (!column) return lockable && isOn(this.instinceInfo?.disableFlg) ? SHOWN : FREE;
    const rights = linesOf(this.instinceInfo?.columnList);
    if (columns) return rights[columns.indexOf(column)] ?? HIDDEN;
    const found = rights.filter(({ name }) => name === column);
    return found.at(named === 'first' ? 0 : -1) ?? unnamed;
  }

  /** The right to a row that everybody sees and only some may change. */
  shown(column: string): FieldRight {
    return this.right(column).edit ? FREE : SHOWN;
  }

  /** The rights as other pages take them: `{ id, title, ...this.rightMaps }`. */
  get rightMaps() {
    const columns = linesOf(this.instinceInfo?.columnList);
    return {
      isView: Object.fromEntries(columns.map(({ name, view }) => [name, view])),
      isEdit: Object.fromEntries(columns.map(({ name, edit }) => [name, edit])),
    };
  }

  /** Personnel forms were redrawn: "2020" names the newer layout, "0" the one before. */
  get version() {
    return String(this.instinceInfo?.version || '0');
  }

  /** A list of choices that came with the record. */
  options<Option extends object = object>(list: string) {
    return this.instinceInfo?.[list] as Option[] | undefined;
  }

  /** True when the record has what the rows ask for; otherwise the first of them is told. */
  protected check(rows: Check<Forms>[]) {
    return this.flowActions.check(this.forms!, rows, (column) => {
      const right = this.right(column);
      return this.sendsBack && !right.view ? HIDDEN : right;
    });
  }

  async doAction(text: string) {
    const button = Object.values(BUTTONS).find((each) => each.text === text);
    this.sendsBack = button?.oper === BACK || button?.oper === BACK_TO_SALES;
    if (text === '保存') await this.doSave();
    else if (text === '提交') {
      // What was typed in a dialog belongs to another operation.
      this.reviewresult = '';
      await this.doSubmit(APPROVE, true);
    } else if (text === '删除') await this.doDelete();
    else if (button?.oper) await this.addReviewResult(button.oper);
  }

  /** The server's answer counts, also one without a number: then there is none. Only a failure leaves the old one. */
  async getRecordNum() {
    const { flowId, path, member } = this.flow.recordNum!;
    const reply = await this.flowActions.once(
      () =>
        this.erp.getCommonUrlInfo<NumberReply | null>(
          path ? this.address(path) : '/api/v1/workflow/getRecordNum',
          path ? undefined : { w_flow_definite_id: flowId },
        ),
      (failure) => this.flowActions.toast(failure),
    );
    if (reply === undefined) return;
    const number = (path ? reply?.record_num : reply?.num) || null;
    Object.assign(this.forms!, { [member]: number });
    if (!number) this.flowActions.alert(reply?.message || '操作失败');
  }

  // The footer's actions. Each gives the server's reply, or nothing when it was not asked or did not answer.

  async doSave(): Promise<SavedFlow | undefined> {
    const { adoptsAlways, afterSave, emptied, saved, store } = this.flow;
    if (!this.vaildForm() || !(await this.beforeSend('save'))) return undefined;
    for (const member of emptied?.(this.forms!) ?? []) (this.forms as Fields)[member] = '';
    const body = { instance: this.getInstanceParam(), forms: this.getFormParam() };
    const sent = structuredClone(this.edited);
    const reply = await this.flowActions.send<SavedFlow>(
      () =>
        store === 'shared'
          ? this.erp.saveLabor(body)
          : this.erp.postCommonUrlInfo(this.address('save'), body),
      {
        done: doneWith('保存成功'),
        failed: '保存失败',
        as: { failed: 'toast' },
        judge: saved,
        creates: !this.id && this.newFlow,
        shownBy: ['WorkflowListPage'],
      },
    );
    if (!reply) return undefined;
    this.changes.settle(sent);
    if (adoptsAlways || !this.id) this.changes.own(() => this.adoptIds(reply));
    if (afterSave === 'inbox') await this.flowActions.leave('inbox', this.callback);
    else void this.flowActions.refresh(this.callback);
    return reply;
  }

  async doSubmit(oper: number, validate: boolean): Promise<ServerReply | undefined> {
    const { routed, route, showId, afterSubmit, tells } = this.flow;
    if (!this.onlyAsked) {
      if ((validate && !this.vaildForm()) || !(await this.beforeSend(oper))) return undefined;
    }
    if (oper === FORWARD) {
      await this.forward(this.reviewresult, tells ? '操作成功' : '');
      return undefined;
    }
    const body = {
      instance: this.getInstanceParam(),
      forms: this.getFormParam(),
      reviewresult: this.reviewresult,
      oper: routed && isForwarded(this.W_FORM_NOTEOPER) ? FORWARD : oper,
    };
    let refusal: SavedFlow | undefined;
    const reply = await this.flowActions.send<SavedFlow>(
      () =>
        routed
          ? this.erp.submitWorkFlowCommon(route ?? showId, 'submit', body)
          : this.erp.postCommonUrlInfo(this.address('submit'), body),
      {
        done: tells ? '提交成功' : '',
        refused: (answer) => (refusal = answer)?.message || '操作失败',
        failed: '提交失败',
        as: { failed: 'toast' },
        creates: !this.id && this.newFlow,
        shownBy: ['WorkflowListPage', { curStatus: 'finished' }],
      },
    );
    if (refusal && validate) await this.afterRefusal(refusal);
    if (reply) await this.flowActions.leave(afterSubmit, this.callback);
    return reply;
  }

  private async addReviewResult(oper: number) {
    if (oper === FORWARD && !this.hasReceiver()) return;
    if (!this.onlyAsked && !this.beforeOpinion(oper)) return;
    const opinion = await this.flowActions.askOpinion({
      oper,
      title: '审批',
      missing: this.missingOpinion(oper),
    });
    if (opinion === undefined) return;
    this.reviewresult = opinion;
    await this.doSubmit(oper, this.flow.checkedAfter.includes(oper));
  }

  private async doDelete() {
    const remove: Record<FlowForm['store'], (ids: FlowIds) => Promise<ServerReply>> = {
      query: (ids) => this.erp.deleteCommonUrlInfo(this.address('delete'), ids),
      body: (ids) => this.erp.postCommonUrlInfo(this.address('delete'), ids),
      shared: () => this.erp.deleteTour(this.id, this.taskid),
    };
    const { afterSubmit, store } = this.flow;
    const message = afterSubmit === 'inbox' ? '' : DELETE_QUESTION;
    if (!(await this.flowActions.delete(this, remove[store], message))) return;
    await this.flowActions.leave(afterSubmit, this.callback);
  }

  /** A flow that was saved for the first time goes on under the server's ids, or it would be saved twice. */
  private adoptIds({ w_flow_instance_id, w_flow_noteoper_id, pid }: SavedFlow) {
    this.id = w_flow_instance_id || this.id;
    this.taskid = w_flow_noteoper_id || this.taskid;
    this.pid = pid || this.pid;
    const ids = { w_flow_instance_id: this.id, w_flow_noteoper_id: this.taskid };
    Object.assign(this.instance!, ids);
    // Some replies name none, and some pages know none before: the record's own key stays.
    if (this.flow.key && this.pid) Object.assign(this.forms!, { [this.flow.key]: this.pid });
  }

  private ownKey(forms: Forms | undefined) {
    return (forms as Record<string, Id> | undefined)?.[this.flow.key ?? ''];
  }

  private address(step: string) {
    return `/api/v1/workflow/${this.flow.path}/${step}`;
  }
}
