/*
 * Lists the engineer's points in three tabs, one for each state of the review, with a total in the
 * footer. One method builds the tabs: each gets its own PagedList, but all are given the same
 * filter object, so the period set in the menu holds for every tab while the search text is picked
 * by the tab's value. A request turns that value into the server's status code, and the footer
 * reads its sum from the last reply of the tab on the screen. Only the first tab is loaded at the
 * start.
 */
import { Component, OnInit, inject } from '@angular/core';
import { PointRow } from '../../../components/point-row';
import { FlowDate } from '../../../forms/field-rows';
import { SumFooter } from '../../../forms/sum-footer';
import { FilterMenu } from '../../../lists/filter-menu';
import { ListSearch } from '../../../lists/list-search';
import { ListTab, ListTabs } from '../../../lists/list-tabs';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { PointSums, ZudeUserPoint } from '../../../models/service/event';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { thisYear } from '../months';
import { CountedReply, counted } from './counted';
import { HubTab } from './hub-tab';

const API_MY_POINTS = '/api/v1/ticket/mypointList';

/** The server's code of each state of the review. */
const REVIEWS = { waitReview: 3, reviewNg: 4, reviewOk: 5 };

/**
 * Also the key of the search texts and the value of the tabs, so a new state needs an entry in
 * REVIEWS, a text in the filter and a tab.
 */
type Review = keyof typeof REVIEWS;

/**
 * A function and not a constant, so that the year is worked out at each call. In 2024 the period
 * starts at '2024-01'; its end is left empty.
 */
const sinceJanuary = () => ({
  my_point_yearMM_start: `${thisYear()}-01`,
  my_point_yearMM_end: '',
});

/** The period is that of all three lists; each has its own search text. */
type PointFilter = ReturnType<typeof sinceJanuary> & Record<Review, string>;

interface PointTab extends ListTab<PagedList<ZudeUserPoint, PointFilter, PointSums>> {
  value: Review;
}

/** The points for the engineer's work, on their way through the review. */
@Component({
  selector: 'my-points',
  imports: [FilterMenu, FlowDate, ListSearch, ListTabs, PAGE_PARTS, PagedRows, PointRow, SumFooter],
  template: `
    <ion-toolbar><list-tabs [tabs]="tabs" [(tab)]="curStatus3" /></ion-toolbar>
    <ion-toolbar>
      <list-search
        placeholder="派工单号/事件单号/项目号/客户名称"
        [(text)]="filter[current.value]"
        (send)="current.list.reload()"
      />
    </ion-toolbar>

    <paged-rows [list]="current.list" empty="没有符合条件的积分">
      <ng-template let-point><point-row [point]="point" /></ng-template>
    </paged-rows>
    <ion-footer><sum-footer [sums]="[sum]" /></ion-footer>

    <filter-menu [(open)]="filtering" (apply)="current.list.reload()" (clear)="clearFilters()">
      <flow-date label="开始年月" kind="month" [(value)]="filter.my_point_yearMM_start" />
      <flow-date label="结束年月" kind="month" [(value)]="filter.my_point_yearMM_end" />
    </filter-menu>
  `,
  providers: [{ provide: HubTab, useExisting: MyPoints }],
})
export class MyPoints extends HubTab implements OnInit {
  private readonly zude = inject(ZudeProvider);

  /**
   * Must stand above tabs: fields are set from top to bottom, and tab() hands this object to each
   * list while tabs is being built.
   */
  readonly filter: PointFilter = { waitReview: '', reviewNg: '', reviewOk: '', ...sinceJanuary() };
  readonly tabs = [
    this.tab('waitReview', '待审核'),
    this.tab('reviewNg', '退回'),
    this.tab('reviewOk', '已归档'),
  ];
  curStatus3 = 'waitReview';

  ngOnInit() {
    void this.current.list.reload();
  }

  /**
   * curStatus3 has to be the value of one of the tabs. The result is used at once, so an unknown
   * value would throw.
   */
  get current() {
    return this.tabs.find(({ value }) => value === this.curStatus3)!;
  }

  /**
   * Archived points count as earned, those of the other two tabs as still to come. Without a
   * reply, or without the member in it, the sum reads '0'.
   */
  get sum() {
    const { value, list } = this.current;
    const { will_get_point_sum, get_point_sum } = list.reply ?? {};
    return value === 'reviewOk'
      ? { label: '已获取积分合计', value: String(get_point_sum ?? 0) }
      : { label: '待处理积分合计', value: String(will_get_point_sum ?? 0) };
  }

  /**
   * Only the period is compared. A search text alone is no member of sinceJanuary().
   */
  override get filtered() {
    return this.current.list.askedOtherThan(sinceJanuary());
  }

  /**
   * Writes into the object that the lists were given instead of replacing it. The three search
   * texts stay, and nothing is asked again here.
   */
  clearFilters() {
    Object.assign(this.filter, sinceJanuary());
  }

  private tab(value: Review, title: string): PointTab {
    const list = new PagedList<ZudeUserPoint, PointFilter, PointSums>(
      20,
      async (page, filter) => {
        // On the tab reviewNg with the text 'A1' this sends searchKey 'A1' and status 4; the texts
        // of the other two tabs are not sent.
        const query = {
          ...page,
          searchKey: filter[value],
          yearMM_start: filter.my_point_yearMM_start,
          yearMM_end: filter.my_point_yearMM_end,
          status: REVIEWS[value],
        };
        type Reply = CountedReply<ZudeUserPoint> & PointSums;
        return counted(await this.zude.getCommonUrlInfo<Reply>(API_MY_POINTS, query));
      },
      this.filter,
    );
    // Until the list is touched the tab has no number at all, which is not the same as a count of
    // 0.
    return { value, title, list, total: () => (list.touched ? list.totalCount : undefined) };
  }
}
