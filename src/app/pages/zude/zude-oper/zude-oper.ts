import { Component, OnInit, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { add, remove } from 'ionicons/icons';
import { FREE, SHOWN } from '../../../forms/field-row';
import { FlowArea, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { FlowGroup } from '../../../forms/flow-group';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply, ok, rowsIn } from '../../../models/server-reply';
import { OPERATIONS, Operation, ZudeTicketDetail } from '../../../models/service/ticket';
import { PageActions, TRY_AGAIN } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { GuardedPage, PageStack } from '../../../navigation/page-stack';
import { Changes } from '../../../navigation/unsaved';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { stepsOf } from '../steps';
import {
  APPEALS,
  DONE_ON_SITE,
  DONE_REMOTELY,
  eventAfter,
  getByteLen,
  isRemote,
  joinedSteps,
  wantsFeedback,
  wantsSteps,
} from './oper-rules';

addIcons({ add, remove });

const API_OPER_STATUS = '/api/v1/ticket/oper/status';
const API_CAN_FINISH_EVENT = '/api/v1/ticket/canFinishEvent';
const API_TKT_OPER = '/api/v1/ticket/oper';

const INSPECTION_CALL = 1202;
const INSPECTION_TYPE: DictionaryEntry = { dictId: 90001, dictValue: '上门巡检' };

const SHORTEST = 12;
const PLACEHOLDERS = ['确认故障', '处理故障', '查看结果'];

interface DictionaryEntry {
  dictId: Code;
  dictValue: string;
}

interface Reason {
  rid: Code;
  text: string;
}

interface Status {
  id: Code;
  value: string;
  rc: Reason[];
}

/** What the server lets the user choose for an operation. */
interface OperationChoices extends ServerReply {
  status?: { id: Code; value?: string; rc?: { rid: Code; rcode?: Code; rcodedesc?: string }[] }[];
  zone?: DictionaryEntry[];
  tkttypeid?: DictionaryEntry[];
  hardlevelid?: DictionaryEntry[];
  from15_retroaction?: DictionaryEntry[];
}

const right = () => FREE;

type Dictionary = 'zone' | 'tkttypeid' | 'hardlevelid' | 'from15_retroaction';

const choiceOf = (name: Dictionary) => ({
  right,
  options: ({ choices }: ZudeOperPage) => choices.value?.[name],
  valueKey: 'dictId',
  textKey: 'dictValue',
});

const appealed = (what: keyof typeof APPEALS) => (page: ZudeOperPage) => page.appealsAgainst(what);

/** What only some operations ask for. */
const ROWS: RecordRow<ZudeOperPage>[] = [
  [
    '上门次数',
    'onsite_num_oper',
    { right, kind: 'number', when: appealed('visits'), required: true },
  ],
  ['派工单区域', 'iszone_oper', { ...choiceOf('zone'), when: appealed('zone') }],
  ['派工单类型', 'tkttypeid_oper', { ...choiceOf('tkttypeid'), when: appealed('type') }],
  ['难度级别', 'hardlevelid_oper', { ...choiceOf('hardlevelid'), when: appealed('level') }],
  [
    '1线对1.5线反馈',
    'from15_retroaction',
    {
      ...choiceOf('from15_retroaction'),
      when: (page) => page.from15_retroaction_show,
      required: (page) => page.stepi_plus_show,
    },
  ],
];

/** Takes a ticket one step on, corrects it, or appeals against what it says. */
@Component({
  selector: 'page-zude-oper',
  imports: [AnswerState, FlowArea, FlowChoice, FlowGroup, FlowText, PAGE_PARTS, RecordRows],
  providers: [PageActions],
  templateUrl: './zude-oper.html',
  styleUrl: './zude-oper.scss',
})
export class ZudeOperPage implements GuardedPage, OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);
  private readonly page = inject(PageActions);
  /** What somebody has entered at a customer's must not go with a tap on the back key. */
  readonly changes = new Changes(() => [
    this.oper_status,
    this.reason_code,
    this.onsite_num_oper,
    this.iszone_oper,
    this.tkttypeid_oper,
    this.hardlevelid_oper,
    this.from15_retroaction,
    this.oper_desc,
    this.steps.filter(Boolean),
  ]);

  op: Operation = '接单';
  zude_tkt_ticket_id: Code = '';
  /** Absent when a list opens the page. */
  tktInfo?: ZudeTicketDetail;
  cust_id: Code = '';
  /** Told when the server has done it and this page has gone. */
  callback?: (op: Operation) => unknown;

  readonly SHOWN = SHOWN;
  readonly ROWS = ROWS;
  readonly choices = new Answer(() => this.getOperInit());
  status_data: Status[] = [];
  oper_status: Code = '';
  oper_status_disabled = false;
  rc_array_select: Reason[] = [];
  reason_code: Code = '';

  /** What an appeal may correct. */
  onsite_num_oper: Code = '';
  iszone_oper: Code = '';
  tkttypeid_oper: Code = '';
  hardlevelid_oper: Code = '';

  from15_retroaction: Code = '';
  stepi_plus_array = PLACEHOLDERS.map((placeholder) => ({ placeholder, stepi_plus: '' }));
  oper_desc = '';

  ngOnInit() {
    const { visits, zone, type, level } = this.own;
    this.onsite_num_oper = visits;
    this.iszone_oper = zone;
    this.tkttypeid_oper = type;
    this.hardlevelid_oper = level;
    stepsOf(this.tktInfo?.tktInfo?.tkt_step).forEach((step, index) => {
      if (index >= this.stepi_plus_array.length) this.addRow();
      this.stepi_plus_array[index].stepi_plus = step;
    });
    if (this.from15_retroaction_show) this.oper_desc = '处理结果：';
    void this.choices.ask();
  }

  get from15_retroaction_show() {
    return this.op === '结束处理' && wantsFeedback(this.tktInfo);
  }

  get stepi_plus_show() {
    return this.op === '结束处理' && wantsSteps(this.tktInfo, this.oper_status, this.reason_code);
  }

  /** What the ticket says of itself. */
  private get own(): Record<keyof typeof APPEALS, Code> {
    const ticket = this.tktInfo?.tktInfo;
    return {
      visits: ticket ? ticket.onsite_num || 0 : '',
      zone: ticket?.iszone_id ?? '',
      type: ticket?.tkt_type_id ?? '',
      level: ticket?.hard_level_id ?? '',
    };
  }

  private get steps() {
    return this.stepi_plus_array.map(({ stepi_plus }) => stepi_plus);
  }

  appealsAgainst(what: keyof typeof APPEALS) {
    return this.op === '派工单申诉' && same(this.reason_code, APPEALS[what]);
  }

  changeStatus(status: Code) {
    this.oper_status = status;
    this.rc_array_select = this.status_data.find(({ id }) => same(id, status))?.rc ?? [];
    this.reason_code = this.rc_array_select[0]?.rid ?? '';
  }

  addRow() {
    this.stepi_plus_array.push({ placeholder: '', stepi_plus: '' });
  }

  delRow() {
    if (this.stepi_plus_array.length > PLACEHOLDERS.length) this.stepi_plus_array.pop();
  }

  async doSubmit() {
    if (this.op === '派工单申诉') await this.submitAppeal();
    else if (this.op === '结束处理') await this.submitFinish();
    else await this.tkt_oper();
  }

  doBack() {
    void this.stack.pop();
  }

  private async getOperInit() {
    const reply = await this.zude.getCommonUrlInfo<OperationChoices>(API_OPER_STATUS, {
      operid: OPERATIONS[this.op],
      custid: this.tktInfo?.eventInfo?.cust_id || this.cust_id,
    });
    this.status_data = rowsIn(reply, 'status').map(({ id, value, rc }) => {
      const reasons = linesOf(rc).map(({ rid, rcode, rcodedesc }) => ({
        rid,
        text: `${rcode ?? ''}-${rcodedesc ?? ''}`,
      }));
      // The server lists these from the last to the first.
      if (same(id, DONE_ON_SITE)) reasons.reverse();
      return { id, value: `${id}-${value ?? ''}`, rc: reasons };
    });
    const remote = this.op === '结束处理' && isRemote(this.tktInfo);
    const only = remote && this.status_data.find(({ id }) => same(id, DONE_REMOTELY));
    this.oper_status_disabled = !!only;
    this.changes.own(() => this.changeStatus((only || this.status_data[0])?.id ?? ''));
    const inspection = same(this.tktInfo?.eventInfo?.call_type, INSPECTION_CALL);
    return {
      zone: linesOf(reply?.zone),
      tkttypeid: inspection ? [INSPECTION_TYPE] : linesOf(reply?.tkttypeid),
      hardlevelid: linesOf(reply?.hardlevelid),
      from15_retroaction: linesOf(reply?.from15_retroaction),
    };
  }

  private async submitAppeal() {
    const visits = String(this.onsite_num_oper ?? '').trim();
    if (this.appealsAgainst('visits') && !(/^\d+$/.test(visits) && Number(visits) > 0)) {
      this.page.toast('所填写的上门次数必须是大于0的整数');
      return;
    }
    const { own } = this;
    const unchanged = [
      this.appealsAgainst('visits') && same(visits, own.visits) && '上门次数',
      this.appealsAgainst('zone') && same(this.iszone_oper, own.zone) && '区域',
      this.appealsAgainst('type') && same(this.tkttypeid_oper, own.type) && '派工单类型',
      this.appealsAgainst('level') && same(this.hardlevelid_oper, own.level) && '难度级别',
    ].find(Boolean);
    if (!this.oper_desc) this.page.toast('请填写备注');
    else if (!unchanged || (await this.page.confirm(`申述的${unchanged}未更正，是否继续`))) {
      await this.tkt_oper();
    }
  }

  private async submitFinish() {
    const missing = this.missingAtFinish();
    if (missing) {
      this.page.complain(missing);
      return;
    }
    const after = eventAfter(this.tktInfo, this.oper_status, this.reason_code);
    if (after === 'goes on') await this.tkt_oper();
    else if (after === 'lacks a ticket') {
      this.page.toast('请联系CCL1/L1.5开具后续处理派工单后完成');
    } else if (!(await this.page.confirm('事件单是否全部完成/故障处理完毕?'))) {
      this.page.toast('请联系CCL1/L1.5开具后续处理派工单');
    } else if (await this.canFinishEvent()) await this.tkt_oper({ finishEventFlg: 1 });
  }

  private missingAtFinish() {
    if (this.stepi_plus_show) {
      if (!this.from15_retroaction) return '请选择1线对1.5线反馈';
      if (this.steps.some((step) => getByteLen(step) < SHORTEST)) {
        return '操作步骤不能为空,至少12个字符(1个中文算2个字符)';
      }
    }
    if (!this.oper_desc) return '请填写备注';
    return getByteLen(this.oper_desc) < SHORTEST ? '备注不能少于12个字符(一个中文算2个字符)' : '';
  }

  private async canFinishEvent() {
    const query = { tktid: this.tktInfo?.tktInfo?.zude_tkt_ticket_id };
    const reply = await this.page.once(
      () => this.zude.getCommonUrlInfo<ServerReply>(API_CAN_FINISH_EVENT, query),
      () => this.page.toast(TRY_AGAIN),
    );
    const last = same(reply?.message, true);
    if (reply !== undefined && !last) this.page.toast('请核实是否有其它未结束的派工单');
    return last;
  }

  /** The server may want to be told that the user means it. */
  private async tkt_oper(more: { finishEventFlg?: 1; flag?: 1 } = {}) {
    const { own } = this;
    // Only what the appeal is about: the user may have corrected something else for another reason.
    const value = (what: keyof typeof APPEALS, typed: Code) =>
      this.appealsAgainst(what) ? typed : own[what];
    const body = {
      tktid: this.zude_tkt_ticket_id,
      operid: OPERATIONS[this.op],
      oper_status: this.oper_status,
      reason_code: this.reason_code,
      onsite_num: value('visits', this.onsite_num_oper),
      iszone: value('zone', this.iszone_oper),
      tkttypeid: value('type', this.tkttypeid_oper),
      hardlevelid: value('level', this.hardlevelid_oper),
      tkt_step_plus: joinedSteps(this.steps),
      from15_retroaction: this.from15_retroaction,
      oper_desc: this.oper_desc,
      finishEventFlg: 0,
      update_from: 3,
      ...more,
    };
    // These two change nothing that shows, and the server takes them twice.
    const silent = ['派工单申诉', '更新'].includes(this.op);
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<ServerReply>(API_TKT_OPER, body),
      {
        judge: (answer) => ok(answer) || same(answer.result, 2),
        done: (answer) => (silent && ok(answer) ? '提交成功' : ''),
        creates: silent && `${this.op} ${body.tktid}`,
        shownBy: [
          'ZudeTktInfoPage',
          { zude_tkt_ticket_id: this.zude_tkt_ticket_id, initIndex: 4, canDo: 'false' },
        ],
        as: 'toast',
      },
    );
    if (!reply) return;
    if (ok(reply)) {
      this.changes.settle();
      await this.page.leave();
      this.callback?.(this.op);
    } else if (await this.page.confirm(reply.message || '确定提交吗？')) {
      await this.tkt_oper({ ...more, flag: 1 });
    }
  }
}
