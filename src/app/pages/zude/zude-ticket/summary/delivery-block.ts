import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { DeliveryReport } from '../../../../models/service/summary';
import { Report } from '../../report';
import { RuledTable } from '../../ruled-table';
import { SummaryBlock, SummaryFrame, thisYear } from './summary-block';

const API_DEPT_DELIVER_SEARCH = '/api/v1/ticket/departDeliverInfoList';

/** The company's customers and projects under warranty, month by month. */
@Component({
  selector: 'delivery-block',
  imports: [FlowDate, RuledTable, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="事业部交付信息汇总" button="筛选" [block]="this">
      <button type="button" figures (click)="areaDeptDeliverDetail(deptDeliverYear)">
        (在保客户数:{{ all?.countInfo?.cust_num }}/项目数:{{ all?.countInfo?.project_num }})
      </button>
      @if (expanded && all) {
        <ruled-table>
          <table>
            <thead>
              <tr>
                <th rowspan="2">年月</th>
                <th colspan="4">在保客户数</th>
                <th colspan="4">项目数</th>
              </tr>
              <tr>
                @for (line of HEADS; track $index) {
                  <th>{{ line }}</th>
                }
              </tr>
            </thead>
            <tbody>
              @for (month of all.list; track month.yearMM) {
                <tr>
                  <td>
                    <button type="button" (click)="areaDeptDeliverDetail(month.yearMM)">
                      {{ month.yearMM }}
                    </button>
                  </td>
                  <td>{{ month.ma_cust_num }}</td>
                  <td>{{ month.ps_cust_num }}</td>
                  <td>{{ month.ms_cust_num }}</td>
                  <td>{{ month.is_cust_num }}</td>
                  <td>{{ month.ma_project_num }}</td>
                  <td>{{ month.ps_project_num }}</td>
                  <td>{{ month.ms_project_num }}</td>
                  <td>{{ month.is_project_num }}</td>
                </tr>
              }
            </tbody>
          </table>
        </ruled-table>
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
  readonly HEADS = ['MA', 'PS', 'MS', 'IS', 'MA', 'PS', 'MS', 'IS'];

  readonly report = new Report(() => {
    const query = { year: this.deptDeliverYear };
    return this.zude.getCommonUrlInfo<DeliveryReport>(API_DEPT_DELIVER_SEARCH, query);
  }, 'list');

  override clear() {
    this.deptDeliverYear = thisYear();
  }

  areaDeptDeliverDetail(yearMM: string) {
    void this.stack.push('ZudeAreaDeptDeliverPage', { yearMM });
  }
}
