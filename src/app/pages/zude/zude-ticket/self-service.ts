/*
 * Lets the engineer look up fault events, service requests and the history of a device, and open
 * new ones. Each tab has a list with its own endpoint and its own filter; counted() brings the
 * replies into the shape the lists expect. Only the events are loaded at the start, and a return
 * to the hub renews just the tab on the screen. The create button depends on the tab: it opens
 * either an empty service request or the choice of a device.
 */
import { Component, OnInit, inject } from '@angular/core';
import { SumFooter } from '../../../forms/sum-footer';
import { ChipRow, ListChip } from '../../../lists/chip-row';
import { ListSearch } from '../../../lists/list-search';
import { ListTabs } from '../../../lists/list-tabs';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines } from '../../../lists/record-lines';
import { SearchList } from '../../../lists/search-list';
import { decorate } from '../../../lists/tree';
import { TreeDisplayComponent } from '../../../lists/tree-display';
import { same } from '../../../models/codes';
import {
  DeviceHistory,
  PointSums,
  ZudeEventRow,
  ZudeWorkPoint,
} from '../../../models/service/event';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { CountedReply, counted } from './counted';
import { HubTab } from './hub-tab';
import { EVENT_LINES, HISTORY_TREE, REQUEST_LINES } from './self-service-rows';

const API_EVENTS = '/api/v1/event/list';
const API_REQUESTS = '/api/v1/ticket/workpointlist';
const API_HISTORY = '/api/v1/event/findEventIn90Days';

/**
 * The opposite order is 1; turnOrder() relies on there being just these two values.
 */
const LATEST_FIRST = 0;

/** What the engineer opens themselves: fault events and service requests. */
@Component({
  selector: 'self-service',
  imports: [
    ChipRow,
    ListChip,
    ListSearch,
    ListTabs,
    PAGE_PARTS,
    PagedRows,
    RecordLines,
    SumFooter,
    TreeDisplayComponent,
  ],
  templateUrl: './self-service.html',
  providers: [{ provide: HubTab, useExisting: SelfService }],
})
export class SelfService extends HubTab implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  /**
   * Its filter is the bare search text, as nothing else narrows the events.
   */
  readonly events = new PagedList<ZudeEventRow>(
    20,
    async (page, searchKey) => {
      const query = { ...page, searchKey };
      return counted(
        await this.zude.getCommonUrlInfo<CountedReply<ZudeEventRow>>(API_EVENTS, query),
      );
    },
    '',
  );

  /**
   * Unlike the events, this list is narrowed by three things, so its filter is an object. An empty
   * status asks for no particular state; the cast lets one of the numbers in REVIEWS take its
   * place later.
   */
  readonly requests = new PagedList(
    20,
    async (page, { searchKey, order_flg, status }) => {
      const query = { ...page, searchKey, order_flg, status };
      type Reply = CountedReply<ZudeWorkPoint> & PointSums;
      return counted(await this.zude.getCommonUrlInfo<Reply>(API_REQUESTS, query));
    },
    { searchKey: '', order_flg: LATEST_FIRST, status: '' as number | '' },
  );

  /** Of the device whose number is searched. */
  readonly history = new SearchList<DeviceHistory>(async (page, searchKey) => {
    const query = { ...page, searchKey };
    type Reply = CountedReply<DeviceHistory>;
    const reply = counted(await this.zude.getCommonUrlInfo<Reply>(API_HISTORY, query));
    const [event, part] = HISTORY_TREE;
    // Top rows are events and get nothing extra; the rows below them are marked with the part's
    // treeType, by which their layout is told from the event's. What decorate returns is not used:
    // it works on the rows of the reply, and so must run before the reply is handed on.
    decorate(reply.rows, event, (_row, top) => (top ? {} : { treeType: part.treeType }));
    return reply;
  });

  /**
   * Must stand below the three lists, which it reads while the fields are being set.
   */
  readonly tabs = [
    { value: 'event', title: '事件单', list: this.events },
    { value: 'workPoint', title: '服务请求', list: this.requests },
    { value: 'partHistory', title: '历史查询', list: this.history },
  ];
  curStatus2 = 'event';

  /**
   * MyPoints sends the same three codes as status, but there the tab for 4 is titled 退回.
   */
  readonly REVIEWS: [string, number][] = [
    ['待处理', 4],
    ['待审核', 3],
    ['已审核', 5],
  ];
  readonly EVENT_LINES = EVENT_LINES;
  readonly REQUEST_LINES = REQUEST_LINES;
  readonly HISTORY_TREE = HISTORY_TREE;

  ngOnInit() {
    void this.events.reload();
  }

  /**
   * curStatus2 must match the value of a tab, or there is no list to renew.
   */
  override entered() {
    void this.tabs.find(({ value }) => value === this.curStatus2)!.list.renew();
  }

  /**
   * Both sums belong to the last reply of the requests, whichever tab is open, and read '0' before
   * there is one.
   */
  get sums() {
    const { will_get_point_sum, get_point_sum } = this.requests.reply ?? {};
    return [
      { label: '待处理积分合计', value: String(will_get_point_sum ?? 0) },
      { label: '已获取积分合计', value: String(get_point_sum ?? 0) },
    ];
  }

  get order() {
    return this.requests.filter.order_flg === LATEST_FIRST ? '按时间降序' : '按时间升序';
  }

  turnOrder() {
    // Swaps 0 and 1: 1 - 0 is 1, and 1 - 1 is 0 again. The search text and the status stay as they
    // are.
    this.requests.filter.order_flg = 1 - this.requests.filter.order_flg;
    void this.requests.reload();
  }

  gotoPartApply({ zude_tkt_event_id: event_id, isHoliday }: ZudeEventRow) {
    void this.stack.push('PartApplyPage', { event_id, isHoliday });
  }

  gotoNewWorkPoint(info: ZudeWorkPoint) {
    const { zude_tkt_ticket_id: id } = info;
    void this.stack.push('NewWorkPointPage', {
      info,
      // The saved members go into the row with the same ticket id, without asking for the list
      // again. The id was read before the page received info, so the match does not hang on what
      // that page does with the object.
      saved: (row: Partial<ZudeWorkPoint>) =>
        this.requests.change(({ zude_tkt_ticket_id }) => same(zude_tkt_ticket_id, id), row),
    });
  }

  doCreateEventOrPoint() {
    if (this.curStatus2 === 'workPoint') void this.stack.push('NewWorkPointPage');
    else {
      // From the history tab the number just searched for goes along, so it need not be typed
      // twice; from the events tab it is empty.
      const sn = this.curStatus2 === 'partHistory' ? this.history.filter : '';
      void this.stack.push('ProjectDeviceListPage', { sn });
    }
  }
}
