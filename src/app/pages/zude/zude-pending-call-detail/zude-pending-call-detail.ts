/*
 * Shows one long-pending call as four groups: the device, the ticket, the project and the numbered
 * steps taken so far. The opener sets the event id, the ticket id and the number of days before
 * the page starts. The two ids go into a single request, while the days are merely displayed, in
 * the title and among the ticket rows. The groups appear once the reply is there, and tables of
 * rows decide what the first three print and in which order.
 */
import { Component, OnInit, inject } from '@angular/core';
import { DatedText } from '../../../components/dated-text';
import { FlowGroup } from '../../../forms/flow-group';
import { RecordRow, RecordRows } from '../../../forms/record-rows';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Code } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply } from '../../../models/server-reply';
import { Asset, ServiceProject, TicketInfo } from '../../../models/service/ticket';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { DEVICE_ROWS, PROJECT_ROWS } from '../device-rows';
import { TICKET_ROWS } from '../ticket-info-rows';

const API_REPORT_PENDING_DETAIL = '/api/v1/ticket/pendingCallDetail';

interface ZudePendingCallDetail extends ServerReply {
  cust_name?: string;
  asset?: Asset;
  tktInfo?: TicketInfo & { wfmReason?: string };
  location?: ServiceProject;
  oper?: { operArr?: { oper?: string; operDesc?: string; operTime?: string }[] };
}

/** The sales area stands with the other places here, and the service period behind them. */
const MOVED = ['sale_area', 'asset_start', 'asset_end', 'asset_addr'];
/**
 * The ! holds as long as DEVICE_ROWS has a row for the member; a name in MOVED without one would
 * put undefined among the rows.
 */
const rowOf = (member: string) => DEVICE_ROWS.find(([, value]) => value === member)!;
const isPlace = ([, value]: RecordRow<Asset>) => /^(area|service)_/.test(String(value));
const STAYING = DEVICE_ROWS.filter(([, value]) => !MOVED.includes(String(value)));
/**
 * Keeps the shared order within each part but gathers the places: first the rows that are no
 * places, then sale_area, then the area_ and service_ rows, then the period and the address.
 * sale_area is set by hand because its prefix doesn't pass isPlace.
 */
const ASSET_ROWS = [
  ...STAYING.filter((row) => !isPlace(row)),
  rowOf('sale_area'),
  ...STAYING.filter(isPlace),
  ...MOVED.slice(1).map(rowOf),
];

/** A call that has been open for days: its device, its ticket, its project and what was done. */
@Component({
  selector: 'page-zude-pending-call-detail',
  imports: [AnswerState, DatedText, FlowGroup, PAGE_PARTS, RecordRows],
  template: `
    @let info = report.value;
    <title-bar
      title="Call {{ zude_tkt_event_id }} {{ info?.cust_name }} 超{{ pendingDays }}天未完成"
    />
    <ion-content>
      <answer-state [of]="report" />
      @if (info) {
        <flow-group title="设备信息">
          <record-rows [rows]="ASSET_ROWS" [record]="info.asset ?? {}" />
        </flow-group>
        <flow-group [title]="'派工单信息(' + (info.tktInfo?.ticket_no ?? '') + ')'">
          <record-rows [rows]="ticketRows" [record]="info.tktInfo ?? {}" />
        </flow-group>
        <flow-group title="项目信息">
          <record-rows [rows]="PROJECT_ROWS" [record]="info.location ?? {}" />
        </flow-group>
        <flow-group title="故障处理过程">
          @for (step of linesOf(info.oper?.operArr); track $index) {
            <p [class.new]="step.oper === '新派工单'">
              {{ $index + 1 }}&nbsp;&nbsp;{{ step.oper }}&nbsp;&nbsp;{{
                step.operDesc
              }}&nbsp;&nbsp;<dated-text [text]="step.operTime" />
            </p>
          } @empty {
            <p>还没有处理记录</p>
          }
        </flow-group>
      }
    </ion-content>
  `,
  styles: `
    p {
      margin: 0;
      padding: 10px 16px;
      border-bottom: 1px solid var(--line);
      font-size: 14px;
    }

    .new {
      color: var(--ion-color-danger);
    }
  `,
})
export class ZudePendingCallDetailPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  zude_tkt_event_id: Code = '';
  tktid: Code = '';
  pendingDays: Code = '';

  /**
   * The ids are read when the request is made, not when the field is set up, as they are still
   * empty then.
   */
  readonly report = new Answer(() => {
    const { zude_tkt_event_id, tktid } = this;
    const query = { zude_tkt_event_id, tktid };
    return this.zude.getCommonUrlInfo<ZudePendingCallDetail>(API_REPORT_PENDING_DETAIL, query);
  });

  readonly ASSET_ROWS = ASSET_ROWS;
  readonly PROJECT_ROWS = PROJECT_ROWS;
  readonly linesOf = linesOf;
  /**
   * The days are no member of the ticket, so a function reads them from the page when called; a
   * plain value would keep the '' from construction.
   */
  readonly ticketRows: RecordRow<TicketInfo & { wfmReason?: string }>[] = [
    ...TICKET_ROWS,
    ['Pending天数:', () => this.pendingDays],
    ['Pending原因:', 'wfmReason'],
  ];

  ngOnInit() {
    void this.report.ask();
  }
}
