/*
 * Shows how many projects have feedback and how many still wait for it, as totals and, when
 * expanded, by area. Two month filters bound the query and take effect with the next `ask()`.
 * `tpProjectDetail` opens the list of a chosen area for the months that were asked.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { FeedbackReport, FeedbackRow } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_TPPROJECT_SEARCH = '/api/v1/ticket/tpProjectSearch';

/** Projects that were approved specially, and whether somebody has told how they go. */
@Component({
  selector: 'special-block',
  imports: [FigureGrid, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="特批项目汇总" button="筛选" [block]="this">
      <span figures>(已反馈{{ all?.count2 }}/待反馈{{ all?.count }})</span>
      @if (expanded && all) {
        <figure-grid [rows]="all.list" (choose)="tpProjectDetail($event)">
          <ng-template let-area
            >{{ area.name }}<br />({{ area.count2 }}/{{ area.count }})</ng-template
          >
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="开始年月" kind="month" [(value)]="tp_yearMM_start" />
      <flow-date label="结束年月" kind="month" [(value)]="tp_yearMM_end" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: SpecialBlock }],
})
export class SpecialBlock extends SummaryBlock {
  /**
   * Both months start empty and are sent that way, so the first query names no span.
   */
  tp_yearMM_start = '';
  tp_yearMM_end = '';

  /**
   * The fields lose their `tp_` prefix in the query, and `tpProjectDetail` gives it back for the
   * page.
   */
  readonly report = new Report(
    () => {
      const { tp_yearMM_start: yearMM_start, tp_yearMM_end: yearMM_end } = this;
      return { yearMM_start, yearMM_end, areaIds: this.areaIds() };
    },
    (query) => this.zude.getCommonUrlInfo<FeedbackReport>(API_REPORT_TPPROJECT_SEARCH, query),
  );

  override clear() {
    this.tp_yearMM_start = this.tp_yearMM_end = '';
  }

  tpProjectDetail({ id: area_id, name: area_name }: FeedbackRow) {
    // Read from `asked`, because the user may have picked other months without asking for them
    // yet. The grid shows only with a reply, so `asked` is set by then.
    const { yearMM_start: tp_yearMM_start, yearMM_end: tp_yearMM_end } = this.report.asked;
    const inputs = { area_id, area_name, tp_yearMM_start, tp_yearMM_end };
    void this.stack.push('ZudeTpprojectListPage', inputs);
  }
}
