import { Component, inject } from '@angular/core';
import { StoredAccount } from '../../../auth/stored-account';
import { FlowGroup } from '../../../forms/flow-group';
import { RecordRows } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { RecordLines, RecordText, bracketed } from '../../../lists/record-lines';
import { TabSlides } from '../../../lists/tab-slides';
import { TabStrip } from '../../../lists/tab-strip';
import { decorate } from '../../../lists/tree';
import { Code } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply } from '../../../models/server-reply';
import { SiblingTicket, TicketLogEntry, ZudeTicketDetail } from '../../../models/service/ticket';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { AppState } from '../../../state';
import { DEVICE_ROWS, PROJECT_ROWS } from '../device-rows';
import { TICKET_ROWS } from '../ticket-info-rows';
import { partTree } from './part-tree';
import { TicketActions } from './ticket-actions';
import { TicketParts } from './ticket-parts';
import { CUSTOMER_ROWS, DIAGNOSIS_ROWS, EVENT_ROWS, TIME_ROWS } from './ticket-rows';

const API_TICKET_INFO = '/api/v1/ticket/info';

const SIBLING_LINES: RecordText<SiblingTicket>[][] = [
  [
    ['', 'zude_tkt_ticket_id', 'bold'],
    ['', bracketed('ticket_no')],
    ['', bracketed('is_main')],
    ['', 'user_realname'],
  ],
  [
    ['', 'tkt_type'],
    ['', 'status'],
  ],
];

const LOG_LINES: RecordText<TicketLogEntry>[][] = [
  [
    ['', 'username', 'bold'],
    ['', 'time'],
  ],
  [
    ['操作：', 'oper'],
    ['状态:', 'status'],
  ],
  [['描述:', 'operDesc']],
  [['原因代码:', 'reasonDesc']],
];

/** One ticket with all that is known of it. Its engineer takes it on from here; others read. */
@Component({
  selector: 'page-zude-tkt-info',
  imports: [
    AnswerState,
    FlowGroup,
    PAGE_PARTS,
    RecordLines,
    RecordRows,
    TabSlides,
    TabStrip,
    TicketActions,
    TicketParts,
  ],
  providers: [PageActions],
  templateUrl: './zude-tkt-info.html',
  styleUrl: './zude-tkt-info.scss',
})
export class ZudeTktInfoPage {
  private readonly zude = inject(ZudeProvider);
  private readonly account = inject(StoredAccount);

  zude_tkt_ticket_id: Code = '';
  /** The number of the slide that shows first. */
  initIndex = 0;
  /** "false": nothing can be done here. */
  canDo?: string;

  readonly menus = ['工单', '客户', '部件', '诊断', '日志'];
  readonly PARTS_SLIDE = 2;
  private shownTab?: number;

  readonly linesOf = linesOf;
  readonly SIBLING_LINES = SIBLING_LINES;
  readonly TICKET_ROWS = TICKET_ROWS;
  readonly EVENT_ROWS = EVENT_ROWS;
  readonly DEVICE_ROWS = DEVICE_ROWS;
  readonly PROJECT_ROWS = PROJECT_ROWS;
  readonly CUSTOMER_ROWS = CUSTOMER_ROWS;
  readonly DIAGNOSIS_ROWS = DIAGNOSIS_ROWS;
  readonly TIME_ROWS = TIME_ROWS;
  readonly LOG_LINES = LOG_LINES;

  readonly ticket = new Answer(() => this.request());

  get tabIndex() {
    return this.shownTab ?? this.initIndex;
  }

  set tabIndex(tab) {
    this.shownTab = tab;
  }

  /** Whatever a page above this one has done shows when it has gone. */
  ionViewWillEnter() {
    void this.getTicketInfo();
  }

  readonly getTicketInfo = () => this.ticket.ask();

  titled(title: string, more?: string) {
    return more ? `${title}(${more})` : title;
  }

  private async request() {
    const query = { tktid: this.zude_tkt_ticket_id };
    const [reply, username] = await Promise.all([
      this.zude.getCommonUrlInfo<ZudeTicketDetail & ServerReply>(API_TICKET_INFO, query),
      this.username(),
    ]);
    if (!reply?.tktInfo) throw new Error(reply?.message || '没有找到这张派工单');
    const marks = { canDo: this.canDo, username, asset_make: reply.asset?.asset_make ?? '' };
    decorate(reply.partInfo, partTree, () => marks);
    return reply;
  }

  /** Inside the host app the stored name is that of another sign-in. */
  private async username() {
    return this.zude.hosted ? '' : this.account.text(AppState.KEY_USERNAME);
  }
}
