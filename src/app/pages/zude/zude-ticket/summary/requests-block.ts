/*
 * Shows the service requests of one year: three totals beside the title and, when expanded, the
 * same three for each area. The year is a filter, so a change of it reaches the figures only with
 * the next `ask()`. A chosen area goes to `serviceRequestDetail`, which opens its page for the
 * year that was asked.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { RequestsReport, RequestsRow } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { thisYear } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_SERVICE_REQUEST_SEARCH = '/api/v1/ticket/serviceRequestSearch';

/** Service requests of a year, by the areas of their engineers. */
@Component({
  selector: 'requests-block',
  imports: [FigureGrid, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="服务请求汇总" button="筛选" [block]="this">
      <span figures>
        (总量{{ all?.count }}/待审核数<span class="red">{{ all?.waitCount }}</span
        >/退回修改数{{ all?.ngCount }})
      </span>
      @if (expanded && all) {
        <figure-grid [rows]="all.list" (choose)="serviceRequestDetail($event)">
          <ng-template let-area>
            {{ area.name }}<br />({{ area.count }}/<span class="red">{{ area.countWait }}</span
            >/{{ area.countNg }})
          </ng-template>
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="年份" kind="year" [(value)]="service_req_year" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: RequestsBlock }],
})
export class RequestsBlock extends SummaryBlock {
  /**
   * `clear()` goes back to the same default, worked out anew at that time.
   */
  service_req_year = thisYear();

  readonly report = new Report(
    () => ({ year: this.service_req_year, areaIds: this.areaIds() }),
    (query) => this.zude.getCommonUrlInfo<RequestsReport>(API_REPORT_SERVICE_REQUEST_SEARCH, query),
  );

  override clear() {
    this.service_req_year = thisYear();
  }

  serviceRequestDetail(item: RequestsRow) {
    // Spreading `asked` adds `year` and `areaIds` as they were sent, not as the filter stands now.
    // A member added to the query therefore also becomes an input of this page.
    void this.stack.push('ZudeServiceRequestPage', {
      area_id: item.id,
      area_name: item.name,
      item,
      ...this.report.asked,
    });
  }
}
