/*
 * Shows the counts of three periods as chips and, when expanded, the list of the chosen one. A
 * single reply holds all three periods, so a click on a chip only sets `sumTab`, and `shown` then
 * reads another part of the same reply.
 */
import { Component } from '@angular/core';
import { ListChip } from '../../../../lists/chip-row';
import { OpenedReport } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_SEARCH = '/api/v1/ticket/reportSearch';

/**
 * `name` is the key of the period in the reply. With `as const` the names and values stay literal
 * types, so the compiler checks the lookups by `name` and what `sumTab` may hold.
 */
const PERIODS = [
  { value: '1', name: 'day', title: '当天' },
  { value: '2', name: 'month', title: '月度' },
  { value: '3', name: 'year', title: '年度' },
] as const;

/** How many tickets were opened today, this month and this year. */
@Component({
  selector: 'opened-block',
  imports: [FigureGrid, ListChip, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="开单汇总" [block]="this">
      <div figures class="chips">
        @for (period of PERIODS; track period.value) {
          <list-chip [on]="sumTab === period.value" (click)="sumTab = period.value">
            {{ period.title }}({{ all?.[period.name]?.count }})
          </list-chip>
        }
      </div>
      @if (expanded && all) {
        <figure-grid plain style="--columns: 4" [rows]="shown">
          <ng-template let-row>{{ row.name }}<br />({{ row.count }})</ng-template>
        </figure-grid>
      }
    </summary-block>
  `,
  providers: [{ provide: SummaryBlock, useExisting: OpenedBlock }],
})
export class OpenedBlock extends SummaryBlock {
  sumTab: (typeof PERIODS)[number]['value'] = '1';
  readonly PERIODS = PERIODS;

  readonly report = new Report(
    () => ({ keyword: '', areaIds: this.areaIds() }),
    (query) => this.zude.getCommonUrlInfo<OpenedReport>(API_REPORT_SEARCH, query),
  );

  /**
   * With `sumTab` at "2" the name found is "month", and the grid gets `value.month.list`. Before
   * any reply it is undefined.
   */
  get shown() {
    const { name } = PERIODS.find(({ value }) => value === this.sumTab)!;
    return this.report.value?.[name]?.list;
  }
}
