/*
 * Shows an area's engineers with their request counts in a grid, and the area's totals in the
 * footer. The two come from different sources: the grid from the page's own request, the footer
 * from item, which the opener hands in. So the footer doesn't wait for the reply and isn't summed
 * from the grid. Choosing an engineer opens their requests.
 */
import { Component, OnInit, inject } from '@angular/core';
import { SumFooter } from '../../../forms/sum-footer';
import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import {
  EngineerRow,
  RequestFigures,
  RequestsRow,
  ZudeEngineerSummary,
} from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { EngineerGrid } from '../engineer-grid';
import { areaText } from '../title-texts';

const API_SERVICE_REQUEST_REPORT = '/api/v1/ticket/serviceRequestByEnginner';

type Row = EngineerRow & RequestFigures;

/** The service requests of an area's engineers. */
@Component({
  selector: 'page-zude-service-request',
  imports: [EngineerGrid, PAGE_PARTS, SumFooter],
  template: `
    <title-bar [title]="title" />
    <engineer-grid [report]="report" (choose)="serviceReqDetail($event)">
      <ng-template let-row>
        {{ row.engineer_name }}<br />({{ row.count }}/{{ row.countWait }}/{{ row.countNg }})
      </ng-template>
    </engineer-grid>
    <ion-footer><sum-footer [sums]="sums" /></ion-footer>
  `,
})
export class ZudeServiceRequestPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  area_id: Code = '';
  area_name = '';
  areaIds = '';
  year = '';
  /** The area's own figures. */
  item?: RequestsRow;

  readonly report = new Answer(() => {
    const { area_id, areaIds, year } = this;
    const query = { area_id, areaIds, year };
    return this.zude.getCommonUrlInfo<ZudeEngineerSummary<Row>>(API_SERVICE_REQUEST_REPORT, query);
  });

  ngOnInit() {
    void this.report.ask();
  }

  get title() {
    const year = this.year ? `(${this.year})` : '';
    return `服务请求${year}${areaText(this.area_id, this.area_name)}`;
  }

  /**
   * Without item the labels stay and the values are empty. A count of 0 is kept and shown as 0,
   * which || in place of ?? would lose.
   */
  get sums() {
    const { count, countWait, countNg, countNg2 } = this.item ?? {};
    return [
      { label: '总量', value: String(count ?? '') },
      { label: '待审核数', value: String(countWait ?? '') },
      { label: '退回修改数', value: String(countNg ?? '') },
      { label: '审核不通过数', value: String(countNg2 ?? '') },
    ];
  }

  /**
   * The area stays behind: the list is asked by engineer and year. engineer_name becomes
   * enginner_name, as the field there is spelled.
   */
  serviceReqDetail({ engineer_id, engineer_name: enginner_name }: Row) {
    const inputs = { year: this.year, enginner_name, engineer_id };
    void this.stack.push('ZudeServiceRequestListPage', inputs);
  }
}
