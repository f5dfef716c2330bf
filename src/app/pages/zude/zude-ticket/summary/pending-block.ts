/*
 * Counts open calls by age band and reason, beside the title as three sums and, when expanded, as
 * tabs over a grid of reasons. The area filter goes into the query, but the dimension does not:
 * the reply holds the figures of both, and `calls` picks one by `pendingType`. The sums, tabs and
 * grid all read from `calls`, with `BANDS` naming the members of each age. The sums, the tabs and
 * the grid's rows all lead to `pendingDetail`, which opens the list of calls.
 */
import { Component, OnInit, input } from '@angular/core';
import { FlowChoice } from '../../../../forms/flow-choice';
import { exactSum } from '../../../../models/amounts';
import { Code } from '../../../../models/codes';
import { linesOf } from '../../../../models/lines';
import { OpenedReport, PendingCalls, PendingReport } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { FigureTabs } from '../../figure-tabs';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_PENDINGCALL_SEARCH = '/api/v1/ticket/pendingCallReportSearch';

interface Band {
  value: string;
  title: string;
  count: 'countDay3_7' | 'countDay7_14' | 'countDay14';
  list: 'list3_7' | 'list7_14' | 'list14';
}

/**
 * `count` and `list` are member names of the reply. `count` is also handed to the page as its
 * `dayType`, so it cannot be renamed here alone.
 */
const BANDS: Band[] = [
  { value: '1', title: '3~7天', count: 'countDay3_7', list: 'list3_7' },
  { value: '2', title: '7~14天', count: 'countDay7_14', list: 'list7_14' },
  { value: '3', title: '14天以上', count: 'countDay14', list: 'list14' },
];

/** The reasons that the block's own figures count, with the server's codes. */
const CUSTOMER = { id: '1', name: '客户原因' };
const FIRST_LINE = { id: '4', name: '一线处理中' };

/**
 * Adds one reason up over the three bands, finding its line by name and not by id. With 2, none
 * and 5 calls in the bands, `exactSum` gets 2, undefined and 5. The name must match the server's
 * text exactly, or the reason counts as absent.
 */
const countOf = (calls: PendingCalls | undefined, reason: string) =>
  exactSum(
    BANDS.map(({ list }) => ({
      count: linesOf(calls?.[list]).find(({ name }) => name === reason)?.count,
    })),
    'count',
  );

/** Calls that have been open for days, by age and reason. */
@Component({
  selector: 'pending-block',
  imports: [FigureGrid, FigureTabs, FlowChoice, SummaryFrame],
  template: `
    <summary-block title="PendingCall" button="筛选" [block]="this">
      <div figures>
        (
        @for (sum of sums; track sum.text) {
          {{ $first ? '' : '/' }}
          <button type="button" (click)="pendingDetail('', sum.id, sum.name)">
            {{ sum.text }}{{ sum.count }}
          </button>
        }
        )
      </div>
      @if (expanded && report.value) {
        <figure-tabs
          [tabs]="tabs"
          [(tab)]="pendingCallTab"
          (open)="pendingDetail(bandOf($event).count, 'all', '')"
        />
        @let band = bandOf(pendingCallTab);
        <figure-grid
          [rows]="calls?.[band.list]"
          (choose)="pendingDetail(band.count, $event.id, $event.name)"
        >
          <ng-template let-reason>{{ reason.name }}({{ reason.count }})</ng-template>
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-choice label="区域" [options]="areaOptions" [(value)]="pendingArea" />
      <flow-choice label="统计维度" [options]="DIMENSIONS" [(value)]="pendingType" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: PendingBlock }],
})
export class PendingBlock extends SummaryBlock implements OnInit {
  readonly areas = input<OpenedReport['areaList']>();

  /** One area, or all that the user may see. */
  pendingArea = '';
  /** Also the place of its figures in the reply. */
  pendingType = '1';
  /**
   * Must be the `value` of a band, since `bandOf` relies on finding one.
   */
  pendingCallTab = '1';

  readonly DIMENSIONS = [
    { value: '1', text: 'Finish维度' },
    { value: '0', text: '关单异常' },
  ];

  readonly report = new Report(
    () => ({ keyword: '', areaIds: this.pendingArea }),
    (query) => this.zude.getCommonUrlInfo<PendingReport>(API_REPORT_PENDINGCALL_SEARCH, query),
  );

  /**
   * `clear()` reads the required input `areaIds`, which is not yet set when the fields are made,
   * so the filter gets its first value here.
   */
  ngOnInit() {
    this.clear();
  }

  /**
   * The area goes back to the whole of `areaIds`, the very string that `areaOptions` offers as
   * 全部区域, so that choice shows as selected.
   */
  override clear() {
    this.pendingArea = this.areaIds();
    this.pendingType = '1';
  }

  /**
   * The choice of all areas is offered when `areaIds` is empty or holds a comma: "3,7" gives it,
   * "3" does not, as a single area is already everything. Ids become strings to compare equal with
   * `pendingArea`.
   */
  get areaOptions() {
    const all = this.areaIds();
    const several = !all || all.includes(',');
    return [
      ...(several ? [{ value: all, text: '全部区域' }] : []),
      ...linesOf(this.areas()).map(({ area_id, name }) => ({ value: String(area_id), text: name })),
    ];
  }

  /**
   * Follows the current filter and not the last query, so a change of dimension shows at once
   * without a request.
   */
  get calls() {
    return this.report.value?.pendingCall?.[Number(this.pendingType)];
  }

  /**
   * The id and name of each sum are what a click passes on. The total comes from the bands' own
   * counts, the other two from the lines of their lists.
   */
  get sums() {
    const { calls } = this;
    const all = BANDS.map(({ count }) => ({ count: calls?.[count] }));
    return [
      { text: '总量', id: 'all', name: '', count: exactSum(all, 'count') },
      { text: '客户', ...CUSTOMER, count: countOf(calls, CUSTOMER.name) },
      { text: '一线', ...FIRST_LINE, count: countOf(calls, FIRST_LINE.name) },
    ];
  }

  get tabs() {
    const { calls } = this;
    return BANDS.map(({ value, title, count }) => {
      return { value, title, figure: `(${calls?.[count] ?? ''})` };
    });
  }

  bandOf(tab: string) {
    return BANDS.find(({ value }) => value === tab)!;
  }

  /** Without a band: of any age. */
  pendingDetail(dayType: Band['count'] | '', wfm_reason: Code, name: string) {
    const { pendingType } = this;
    // The area is taken as it was asked for, since the filter may have moved on from the figures
    // shown. `pendingType` is taken as it stands, because the figures follow it directly.
    const { areaIds } = this.report.asked;
    const inputs = { dayType, wfm_reason, name, areaIds, pendingType };
    void this.stack.push('ZudePendingCallListPage', inputs);
  }
}
