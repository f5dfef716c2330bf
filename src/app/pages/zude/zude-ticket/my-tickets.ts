/*
 * Lists the engineer's tickets in four tabs that share one filter object and one set of counts.
 * Each tab has its own PagedList, but a request carries the whole filter and names its list in the
 * member what. Since a reply tells the counts of all four lists, it is passed to SharedCounts,
 * from which every tab reads its total. Rows lead on to other pages through the PageStack;
 * accepting a ticket hands the next page a callback that takes the row out of the list.
 */
import { Component, OnInit, inject } from '@angular/core';
import { FlowText } from '../../../forms/field-rows';
import { ChipRow } from '../../../lists/chip-row';
import { FilterMenu } from '../../../lists/filter-menu';
import { ListSearch } from '../../../lists/list-search';
import { ListTab, ListTabs } from '../../../lists/list-tabs';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { Code, same } from '../../../models/codes';
import { PageReply, came, rowsIn } from '../../../models/server-reply';
import { ZudeTicketRow } from '../../../models/service/ticket';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { SharedCounts } from '../shared-counts';
import { HubTab } from './hub-tab';
import { TicketRow, TicketSegment } from './ticket-row';

const API_TICKET_LIST = '/api/v1/ticket/list';

/** How many tickets each list has: every reply tells all four. */
interface Counts {
  /**
   * The names are built in code as the tab's value plus 'Count', so 'assign2' reads assign2Count.
   * Renaming a member or a tab value breaks that link.
   */
  assignCount?: Code;
  assign2Count?: Code;
  opingCount?: Code;
  completeCount?: Code;
}

/** The menu when it lets everything pass. */
const ANY = { tkt_ticket_id: '', event_id: '', n_document_id: '' };

/** Everything that narrows the lists. All of it goes with every request, whichever list is asked for. */
const FILTER = {
  ...ANY,
  key1: '',
  key2: '',
  key3: '',
  key4: '',
  /** Chips of 巡检待接 and of 完成: the name of what is asked for. */
  appointment: '' as '' | 'order_flg' | 'order_flg2',
  unfinished: 'no_upload' as '' | 'no_upload' | 'partUnClose' | 'check_no_upload' | 'no_register',
  oping_order: 1 as number | '',
};

/**
 * The value does three jobs: it is compared with curStatus, sent to the server as what, and used
 * to find the list's count.
 */
interface TicketTab extends ListTab<PagedList<ZudeTicketRow, typeof FILTER, Counts>> {
  value: TicketSegment;
  /** Which of the search texts is its own. */
  key: 'key1' | 'key2' | 'key3' | 'key4';
}

/** The tickets of the engineer: what waits for them, what they work on and what is done. */
@Component({
  selector: 'my-tickets',
  imports: [ChipRow, FilterMenu, FlowText, ListSearch, ListTabs, PAGE_PARTS, PagedRows, TicketRow],
  templateUrl: './my-tickets.html',
  providers: [{ provide: HubTab, useExisting: MyTickets }],
})
export class MyTickets extends HubTab implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  /**
   * A copy, so that edits do not reach the FILTER constant and the next instance starts from the
   * defaults again. It must stand above tabs, because tab() passes it to each list while tabs is
   * being built.
   */
  readonly filter = { ...FILTER };
  private readonly counts = new SharedCounts<Counts>();
  readonly tabs = [
    this.tab('assign', '故障待接', 'key1'),
    this.tab('assign2', '巡检待接', 'key2'),
    this.tab('oping', '处理', 'key3'),
    this.tab('complete', '完成', 'key4'),
  ];
  curStatus: string = 'assign';

  readonly APPOINTMENTS: [string, typeof FILTER.appointment][] = [
    ['已预约', 'order_flg'],
    ['未预约', 'order_flg2'],
  ];
  readonly ORDERS: [string, number][] = [
    ['建单时间降序', 1],
    ['预约时间降序', 2],
    ['接单时间降序', 3],
  ];
  readonly UNFINISHED: [string, typeof FILTER.unfinished][] = [
    ['服务单未上传', 'no_upload'],
    ['备件待处理', 'partUnClose'],
    ['巡检单未上传', 'check_no_upload'],
    ['单据未登记', 'no_register'],
  ];

  ngOnInit() {
    void this.current.list.reload();
  }

  /**
   * Only the tab on the screen is renewed. The numbers on the others still follow, as they come
   * from the shared counts in that reply.
   */
  override entered() {
    void this.current.list.renew();
  }

  get current() {
    return this.tabs.find(({ value }) => value === this.curStatus)!;
  }

  /**
   * Compares the three menu fields only; chips, sort order and search texts do not make the list
   * count as filtered.
   */
  override get filtered() {
    return this.current.list.askedOtherThan(ANY);
  }

  /**
   * Resets the same three fields in place. Chips, order and search texts keep their values, and no
   * request is made here.
   */
  clearFilters() {
    Object.assign(this.filter, ANY);
  }

  /**
   * Opens at index 2 only if both conditions hold. The chip alone is not enough, because the
   * filter is common to all tabs: with 'partUnClose' still set, a ticket opened from 'oping'
   * starts at index 0.
   */
  gotoTktInfo({ zude_tkt_ticket_id }: ZudeTicketRow) {
    // Whoever looks for open parts wants to see them.
    const parts = this.curStatus === 'complete' && this.filter.unfinished === 'partUnClose';
    void this.stack.push('ZudeTktInfoPage', { zude_tkt_ticket_id, initIndex: parts ? 2 : 0 });
  }

  /**
   * The list is picked now and not inside the callback, so a change of tab in the meantime cannot
   * send the removal to another list.
   */
  takeOrder({ zude_tkt_ticket_id, cust_id }: ZudeTicketRow) {
    const { list } = this.current;
    // Nobody accepts it twice while the list is on its way.
    const callback = () => {
      list.rows = list.rows.filter((row) => !same(row.zude_tkt_ticket_id, zude_tkt_ticket_id));
    };
    void this.stack.push('ZudeOperPage', { op: '接单', zude_tkt_ticket_id, cust_id, callback });
  }

  uploadReport({ zude_tkt_ticket_id }: ZudeTicketRow) {
    const inputs = { zude_tkt_ticket_id, notupladDisplay: 0 };
    void this.stack.push('ZudeImageUploadPage', inputs);
  }

  private tab(value: TicketSegment, title: string, key: TicketTab['key']): TicketTab {
    const list = new PagedList<ZudeTicketRow, typeof FILTER, Counts>(
      20,
      async (page, filter) => {
        const { tkt_ticket_id, event_id, n_document_id, ...others } = filter;
        // What remains in keys is key1 to key4. A member added to FILTER lands there too and would
        // go to the server under its own name unless it is taken out here.
        const { appointment, unfinished, oping_order, ...keys } = others;
        // Turns the two chosen names into flags of 1 or 0. With appointment 'order_flg' and
        // unfinished 'no_upload', those two are 1 and the other four 0. The chip values must
        // therefore match the names used in the query.
        const on = (chip: string) => Number(appointment === chip || unfinished === chip);
        const query = {
          tkt_ticket_id,
          event_id,
          n_document_id,
          what: value,
          ...page,
          searchKey: filter[key],
          ...keys,
          order_flg: on('order_flg'),
          order_flg2: on('order_flg2'),
          no_upload: on('no_upload'),
          partUnClose: on('partUnClose'),
          check_no_upload: on('check_no_upload'),
          no_register: on('no_register'),
          oping_order,
        };
        type Reply = PageReply<ZudeTicketRow> & Counts;
        // Called before the request goes out, so that each reply is told through the function of
        // its own request even when several lists ask at once. If the request fails, tell is not
        // reached and the reply changes no counts.
        const tell = this.counts.ask();
        const reply = came(await this.zude.searchTktListInfo<Reply>(API_TICKET_LIST, query));
        const rows = rowsIn(reply, 'rows');
        tell(reply);
        // Gives the list its own total under the name that PagedList reads: for 'oping' that is
        // opingCount.
        return { ...reply, rows, totalCount: reply[`${value}Count`] };
      },
      this.filter,
    );
    // The total does not come from the tab's own list, so a tab that was never opened has its
    // number after the first reply of any other. Until then it is 0.
    return { value, title, key, list, total: () => this.counts.value[`${value}Count`] ?? 0 };
  }
}
