/*
 * Shows the inspection totals of one report beside the title and, when the block is expanded, a
 * grid of areas. The reply goes from `report` straight into the template, and a row chosen in the
 * grid goes to `checkTktDetail`, which opens that area's page.
 */
import { Component } from '@angular/core';
import { InspectionReport, InspectionRow } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_CHECK_TKT_SEARCH = '/api/v1/ticket/checkTktReportSearch';

/** Inspections, and how many of them are done. */
@Component({
  selector: 'inspections-block',
  imports: [FigureGrid, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="巡检工单汇总" [block]="this">
      <span figures>(总量{{ all?.count }}/完成率{{ all?.finish_percent }}%)</span>
      @if (expanded && all) {
        <figure-grid [rows]="all.list" (choose)="checkTktDetail($event)">
          <ng-template let-area>
            {{ area.name }}<br />({{ area.count }}/{{ area.finish_percent }}%)
          </ng-template>
        </figure-grid>
      }
    </summary-block>
  `,
  providers: [{ provide: SummaryBlock, useExisting: InspectionsBlock }],
})
export class InspectionsBlock extends SummaryBlock {
  /**
   * The query is a function because `areaIds` is a required input, which Angular does not let
   * anyone read while the fields are being set. It is read at each `ask()`.
   */
  readonly report = new Report(
    () => ({ keyword: '', areaIds: this.areaIds() }),
    (query) => this.zude.getCommonUrlInfo<InspectionReport>(API_REPORT_CHECK_TKT_SEARCH, query),
  );

  /**
   * The row's `id` and `name` are renamed here to the input names that the page is given.
   */
  checkTktDetail({ id: area_id, name: area_name }: InspectionRow) {
    void this.stack.push('ZudeCheckTktPage', { area_id, area_name, areaIds: this.areaIds() });
  }
}
