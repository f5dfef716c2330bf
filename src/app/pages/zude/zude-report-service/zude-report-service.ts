/*
 * Shows an area's engineers in a grid, with the finished and the uploaded share of their reports
 * in percent, and opens the reports of the one chosen. The fields set by the opener filter the
 * request and are handed on unchanged, so that the list covers the same area, year and kind.
 */
import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import { EngineerRow, ReportRates, ZudeEngineerSummary } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { EngineerGrid } from '../engineer-grid';
import { papersTitle } from '../title-texts';

const API_SERVICE_REPORT = '/api/v1/ticket/serviceReportByEnginner';

type Row = EngineerRow & ReportRates;

/** How far the service reports of an area's engineers have come. */
@Component({
  selector: 'page-zude-report-service',
  imports: [EngineerGrid, PAGE_PARTS],
  template: `
    <title-bar [title]="title" />
    <engineer-grid [report]="report" (choose)="serviceReportDetail($event)">
      <ng-template let-row>
        {{ row.engineer_name }}<br />({{ row.finish_percent }}%/{{ row.uploaded_percent }}%)
      </ng-template>
    </engineer-grid>
  `,
})
export class ZudeReportServicePage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  /** Of all areas: "all", without a name. */
  area: Code = '';
  name?: string;
  year = '';
  areaIds = '';
  /** "1": of fault events, else of inspections. */
  tab = '';

  readonly report = new Answer(() => {
    // Reads the fields when asked, by which time the opener has set them; at construction they are
    // still empty.
    const { area, year, areaIds, tab } = this;
    const query = { area, year, areaIds, tab };
    return this.zude.getCommonUrlInfo<ZudeEngineerSummary<Row>>(API_SERVICE_REPORT, query);
  });

  ngOnInit() {
    void this.report.ask();
  }

  get title() {
    return papersTitle(this);
  }

  /**
   * Renames the row's engineer_name to enginner_name, the spelling of the list page's field.
   */
  serviceReportDetail({ engineer_id, engineer_name: enginner_name }: Row) {
    const { tab, area, name, year, areaIds } = this;
    // An undefined name is left out instead of being passed as undefined: spreading false adds no
    // key.
    void this.stack.push('ZudeReportServiceListPage', {
      tab,
      area,
      ...(name !== undefined && { name }),
      year,
      areaIds,
      enginner_name,
      engineer_id,
    });
  }
}
