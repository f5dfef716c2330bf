import { Component, inject, input } from '@angular/core';
import type { AlertInput } from '@ionic/angular';
import { FREE, SHOWN } from '../../../../forms/field-row';
import { FlowArea } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { FlowGroup } from '../../../../forms/flow-group';
import { Answer } from '../../../../lists/answer';
import { AnswerState } from '../../../../lists/answer-state';
import { RecordLines, RecordText, bracketed } from '../../../../lists/record-lines';
import { TickAll } from '../../../../lists/tick-all';
import { TickRow } from '../../../../lists/tick-row';
import { Ticks } from '../../../../lists/ticks';
import { Code, nameOf, same } from '../../../../models/codes';
import { linesOf } from '../../../../models/lines';
import { ServerReply, rowsIn } from '../../../../models/server-reply';
import { Messages } from '../../../../navigation/messages';
import { PageActions, Typed } from '../../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../../navigation/page-parts';
import { Changes } from '../../../../navigation/unsaved';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';

const API_QUERY_PART_CHOOSED = '/api/v1/part/queryPartChoosed';
const API_DEL_PART_APPLY = '/api/v1/part/delPartApply';
const API_SAVE_APPLY_REASON = '/api/v1/part/savePartApplyapplyreason';
const API_PART_APPLY_CONFIRM = '/api/v1/part/partApplyConfirm';

const REPAIR = '101582';
const STANDBY = '102522';

/** A part that was applied for. */
interface ZudePartApplyRow {
  id: Code;
  ApplyPn?: string;
  /** A `dictId`. */
  applyreason?: Code;
  IsConfirm?: string;
  nDocumentId?: Code;
  ApplyNums?: Code;
  expectDate?: string;
  note?: string;
  deliveryaddr?: string;
  check?: boolean;
}

interface AppliedReply extends ServerReply {
  error?: string;
  data?: ZudePartApplyRow[];
  /** How many applications the event has had, and how many it may have. */
  applyNums?: Code;
  canApplyNums?: Code;
  applyReasonlist?: { dictId: Code; dictValue: string }[];
  /** Present where the user says which organisation pays; YorN "N": it is settled. */
  info20160311?: { orgid?: Code; YorN?: string };
  orgdict?: { id: Code; value: string }[];
}

interface ConfirmReply extends ServerReply {
  /** How many lines the user has no right to confirm. */
  cannotConfirmFlg?: Code;
}

const REFUSALS: Record<string, string> = {
  '-3': '该事件单备件已经审核，无法删除备件',
  '-11': '没有未审核的备件',
  '-20': '请填写备件收货地址以及期望到货时间',
  '-30': 'ERP系统中不存在该员工',
  '-40': '请选择备件用途',
  '-50': '请设置备件申请原因',
  '-98': '该备件类型没有审核权限，操作失败',
  '-99': '没有审核权限，操作失败',
};

const isOpen = ({ IsConfirm }: ZudePartApplyRow) => IsConfirm === '未审核';

/** What has been applied for. As long as it is not confirmed, it can be changed. */
@Component({
  selector: 'applied-parts',
  imports: [
    AnswerState,
    FlowArea,
    FlowChoice,
    FlowGroup,
    PAGE_PARTS,
    RecordLines,
    TickAll,
    TickRow,
  ],
  templateUrl: './applied-parts.html',
  styles: `
    section {
      background: var(--ion-background-color);
    }
  `,
})
export class AppliedParts {
  private readonly zude = inject(ZudeProvider);
  private readonly messages = inject(Messages);
  private readonly page = inject(PageActions);

  readonly event_id = input.required<Code>();
  readonly isHoliday = input.required<Code>();

  readonly applied: Answer<AppliedReply> = new Answer(() => this.queryPartChoosed());
  readonly ticks = new Ticks<ZudePartApplyRow>(
    () => this.applied.value?.data ?? [],
    'check',
    isOpen,
    'id',
  );
  isToMe = '';
  deliveryaddr = '';
  orgid: Code = '';
  readonly changes = new Changes(() =>
    this.mayChange ? [this.isToMe, this.deliveryaddr, this.orgid] : undefined,
  );

  readonly FREE = FREE;
  readonly SHOWN = SHOWN;
  readonly HANDLERS = [
    { value: '0', text: '非本人处理' },
    { value: '1', text: '本人处理' },
  ];
  readonly LINES: RecordText<ZudePartApplyRow>[][] = [
    [
      ['', 'ApplyPn', 'red'],
      ['', (row) => `(申请原因:${this.getReasonApplyName(row)})`],
      ['', bracketed('IsConfirm')],
    ],
    [
      ['ERP申请号:', 'nDocumentId'],
      ['申请次数:', 'ApplyNums'],
    ],
    [
      ['期望到货时间:', 'expectDate'],
      ['备注:', 'note'],
    ],
    [['到货地址:', 'deliveryaddr']],
  ];

  get applyNums() {
    return Number(this.applied.value?.applyNums ?? 0);
  }

  /** After the last application that the event may have, nothing can be changed any more. */
  get mayChange() {
    return !this.applyNums || Number(this.applied.value?.canApplyNums ?? 1) > this.applyNums;
  }

  getReasonApplyName({ applyreason }: ZudePartApplyRow) {
    return nameOf(applyreason, this.applied.value?.applyReasonlist, 'dictId', 'dictValue');
  }

  async deletePart() {
    const deleted = this.ticks.ticked;
    const delid = idsOf(deleted);
    if (!delid) {
      this.page.toast('请勾选需要删除的记录');
      return;
    }
    const refused = ({ result }: ServerReply) =>
      same(result, -3) ? '该事件单备件已经确认申请，无法删除备件' : '删除失败';
    if (!(await this.change(API_DEL_PART_APPLY, { delid }, refused))) return;
    const { value } = this.applied;
    if (value) value.data = linesOf(value.data).filter((row) => !deleted.includes(row));
  }

  async setApplyReason() {
    const { ticked } = this.ticks;
    const changed = ticked.filter(({ applyreason }) => !same(applyreason, STANDBY));
    if (!changed.length) {
      this.page.toast('请勾选未审核且申请原因不是备用件的记录');
      return;
    }
    const kept = changed.length < ticked.length;
    const text = {
      title: '申请原因',
      message: kept ? '勾选的申请原因是备用件的记录不会被修改' : '',
    };
    const reasons = linesOf(this.applied.value?.applyReasonlist).map(
      ({ dictId, dictValue }): AlertInput => ({
        name: 'reason',
        type: 'radio',
        label: dictValue,
        value: String(dictId),
      }),
    );
    const missing = ({ reason }: Typed) => (reason ? '' : '请选择一个申请原因');
    const chosen = await this.page.prompt(text, reasons, missing, '确定');
    if (!chosen) return;
    const query = { partids: idsOf(changed), applyReason: chosen['reason'] };
    if (!(await this.change(API_SAVE_APPLY_REASON, query, () => '操作失败'))) return;
    for (const row of changed) row.applyreason = chosen['reason'];
  }

  async partVerify() {
    if (!this.isToMe) this.page.alert('请选择是否本人处理!');
    else if (!this.deliveryaddr) this.page.alert('收货地址不能为空!');
    else if (await this.page.confirm('备件审核后将无法删除备件，确定吗？')) await this.confirm();
  }

  /**
   * Of the ticked parts; true when it is done. Whatever comes of it, the list may be another one by then. Until it has
   * come again, the rows show what was done.
   */
  private async change(
    path: string,
    query: Record<string, string>,
    refused: (reply: ServerReply) => string,
  ) {
    const changed = await this.page.send(
      () => this.zude.getCommonUrlInfo<ServerReply>(path, query),
      { done: '操作成功', refused },
    );
    if (changed) this.ticks.clear();
    void this.applied.ask();
    return !!changed;
  }

  /** Confirms whatever of the event is not confirmed, ticked or not. */
  private async confirm() {
    const body = {
      eventid: this.event_id(),
      reason_apply: REPAIR,
      deliveryaddr: this.deliveryaddr,
      isToMe: this.isToMe,
      orgid: this.orgid,
      update_from: 3,
    };
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<ConfirmReply>(API_PART_APPLY_CONFIRM, body),
      { refused: ({ result }) => REFUSALS[String(result)] ?? '操作失败' },
    );
    if (!reply) {
      // It may be done all the same, or a colleague was faster: then there is nothing left to confirm, nor to lose.
      if ((await this.applied.ask()) && !this.ticks.any) this.changes.settle();
      return;
    }
    this.changes.settle();
    this.tell(reply);
    await this.page.leaveTo('ZudeTicketPage');
  }

  /** Stays over the hub, when this page has gone. */
  private tell({ cannotConfirmFlg }: ConfirmReply) {
    const left = Number(cannotConfirmFlg ?? 0);
    const late = same(this.isHoliday(), 1);
    const night = '现在是非工作时段，如需紧急处理，请及时联系客服人员。';
    const rest = `有${left}件备件无权限审核，其他备件操作成功`;
    if (!left && !late) void this.messages.toast('操作成功');
    else if (!left) void this.messages.alert({ title: `备件已申请成功，${night}` });
    else void this.messages.alert({ title: late ? `${rest}，${night}` : rest });
  }

  private async queryPartChoosed() {
    const query = { event_id: this.event_id() };
    const reply = await this.zude.getCommonUrlInfo<AppliedReply>(API_QUERY_PART_CHOOSED, query);
    const data = rowsIn(reply, 'data');
    const { orgid, YorN } = reply?.info20160311 ?? {};
    // What the user has chosen stays, unless it is settled.
    if (!this.orgid || YorN === 'N') this.changes.own(() => (this.orgid = orgid ?? ''));
    return { ...reply, data };
  }
}

const idsOf = (rows: ZudePartApplyRow[]) => rows.map(({ id }) => id).join();
