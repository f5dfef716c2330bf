/*
 * Shows one engineer's service requests under four tabs: all submitted, awaiting approval,
 * rejected and sent back for changes. Engineer and year come from the opener; with the selected
 * tab and the page wanted they form the request, and ReportLists stands between the tabs and these
 * requests.
 */
import { Component, inject } from '@angular/core';
import { RecordText, framed } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ReportedRequest } from '../../../models/service/event';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { ReportedTicket } from '../reported-ticket';
import { ReportLists, TabbedReport } from '../tabbed-report';
import { inBrackets } from '../title-texts';

const API_SERVICE_REQUEST_DETAIL = '/api/v1/ticket/serviceRequestList';

/**
 * Most entries print a member as it is. The period is put together by a function, so that a
 * missing end leaves 09:00~ and not 09:00~undefined.
 */
const LINES: RecordText<ReportedRequest>[][] = [
  [
    ['', 'zude_tkt_ticket_id', 'red'],
    ['', framed('zude_tkt_event_id')],
    ['', framed('project_num')],
    ['', framed('funnel_name')],
    ['', framed('bp_name')],
    ['', framed('statusName')],
  ],
  [
    ['派工单类型：', 'tkt_type_name', 'bold'],
    ['故障因素：', 'breakdown_name'],
  ],
  [
    [
      '起止时间:',
      ({ service_start_time, service_end_time }) =>
        `${service_start_time ?? ''}~${service_end_time ?? ''}`,
    ],
  ],
  [['创建时间:', 'createdTime']],
  [
    ['基础分:', 'base_point'],
    ['扣分:', 'minus_point'],
    ['积分:', 'get_point'],
  ],
  [['请求内容:', 'event_desc']],
  [['审核备注:', 'verified_note']],
];

/** An engineer's service requests, by how far their review has come. */
@Component({
  selector: 'page-zude-service-request-list',
  imports: [ReportedTicket, TabbedReport],
  template: `
    <tabbed-report [title]="title" [lists]="lists" empty="没有服务请求">
      <ng-template let-request><reported-ticket [ticket]="request" [lines]="LINES" /></ng-template>
    </tabbed-report>
  `,
})
export class ZudeServiceRequestListPage {
  private readonly zude = inject(ZudeProvider);

  enginner_name = '';
  engineer_id: Code = '';
  year = '';

  /**
   * The keys are sent as tab, so tab4 and tab5 must keep their numbers although there is no tab3
   * here.
   */
  readonly lists = new ReportLists(
    { tab1: '总提交', tab2: '待审核', tab4: '审批不通过', tab5: '退回修改' },
    'tab1',
    (tab, page) => {
      const query = { engineer_id: this.engineer_id, year: this.year, tab, ...page };
      type Reply = PageReply<ReportedRequest>;
      return this.zude.getCommonUrlInfo<Reply>(API_SERVICE_REQUEST_DETAIL, query);
    },
  );
  readonly LINES = LINES;

  /**
   * Ionic's hook for entering the page, coming back included, so the lists hear of it each time.
   */
  ionViewWillEnter() {
    this.lists.entered();
  }

  /**
   * An empty year adds no empty brackets.
   */
  get title() {
    return `服务请求${inBrackets(this.enginner_name)}${this.year ? `(${this.year})` : ''}`;
  }
}
