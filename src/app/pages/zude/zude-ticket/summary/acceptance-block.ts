/*
 * Sums up the projects awaiting acceptance for one month and the given areas, and leads to the
 * list of a single area. The month field feeds the report's query when it is asked; the heading
 * shows the totals and the grid, once expanded, the same two figures for each area. Opening an
 * area uses the query of the report and not the field, so the list fits the figures on the screen.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { FeedbackReport } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { thisMonth } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_ACCEPTLIST_SEARCH = '/api/v1/ticket/acceptListSearch';

/** Projects that the customers have not accepted yet, and whether somebody has told why. */
@Component({
  selector: 'acceptance-block',
  imports: [FigureGrid, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="待验收项目汇总" button="筛选" [block]="this">
      <span figures>(已反馈{{ all?.count2 }}/待反馈{{ all?.count }})</span>
      @if (expanded && all) {
        <figure-grid [rows]="all.list" (choose)="acceptListDetail($event.name)">
          <ng-template let-area
            >{{ area.name }}<br />({{ area.count2 }}/{{ area.count }})</ng-template
          >
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="版本年月" kind="month" [(value)]="accept_list_yearMM" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: AcceptanceBlock }],
})
export class AcceptanceBlock extends SummaryBlock {
  accept_list_yearMM = thisMonth();

  readonly report = new Report(
    () => ({ yearMM: this.accept_list_yearMM, areaIds: this.areaIds() }),
    (query) => this.zude.getCommonUrlInfo<FeedbackReport>(API_REPORT_ACCEPTLIST_SEARCH, query),
  );

  /** Of any month. */
  override clear() {
    // Empty and not thisMonth(), so clearing is wider than the state in which the block starts.
    this.accept_list_yearMM = '';
  }

  acceptListDetail(area_name: string) {
    // The month in the menu may have been changed without being applied. This runs only from the
    // grid, which is drawn once there is a report, so asked is set by then.
    const { yearMM: accept_list_yearMM } = this.report.asked;
    void this.stack.push('ZudeAcceptListPage', { area_name, accept_list_yearMM });
  }
}
