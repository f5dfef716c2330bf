/*
 * Shows the customers and projects under warranty for one year, as a total in the heading and
 * month by month in the table below. The year field feeds the report's query; the heading and the
 * month buttons both open the same detail page, with a period of different length.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { DeliveryReport } from '../../../../models/service/summary';
import { DeliveryTable } from '../../delivery-table';
import { Report } from './report';
import { thisYear } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_DEPT_DELIVER_SEARCH = '/api/v1/ticket/departDeliverInfoList';

/** The company's customers and projects under warranty, month by month. */
@Component({
  selector: 'delivery-block',
  imports: [DeliveryTable, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="事业部交付信息汇总" button="筛选" [block]="this">
      <button type="button" figures (click)="areaDeptDeliverDetail(report.asked.year)">
        (在保客户数:{{ all?.countInfo?.cust_num }}/项目数:{{ all?.countInfo?.project_num }})
      </button>
      @if (expanded && all) {
        <delivery-table head="年月" [rows]="all.list">
          <ng-template let-month>
            <button type="button" (click)="areaDeptDeliverDetail(month.yearMM)">
              {{ month.yearMM }}
            </button>
          </ng-template>
        </delivery-table>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="年份" kind="year" [(value)]="deptDeliverYear" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: DeliveryBlock }],
})
export class DeliveryBlock extends SummaryBlock {
  deptDeliverYear = thisYear();

  /**
   * The areas are left out of the query, so areaIds does not change these figures.
   */
  readonly report = new Report(
    () => ({ year: this.deptDeliverYear }),
    (query) => this.zude.getCommonUrlInfo<DeliveryReport>(API_DEPT_DELIVER_SEARCH, query),
  );

  override clear() {
    // Back to the current year, since the query needs one to list the months of.
    this.deptDeliverYear = thisYear();
  }

  /**
   * Despite its name, yearMM is a whole year when it comes from the heading and a month when it
   * comes from a row of the table, so the detail page receives both forms.
   */
  areaDeptDeliverDetail(yearMM: string) {
    void this.stack.push('ZudeAreaDeptDeliverPage', { yearMM });
  }
}
