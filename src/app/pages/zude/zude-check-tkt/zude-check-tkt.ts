import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { Code } from '../../../models/codes';
import { EngineerRow, InspectionRow, ZudeEngineerSummary } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { EngineerGrid } from '../engineer-grid';
import { areaText } from '../title-texts';

const API_CHECK_TKT_REPORT = '/api/v1/ticket/checkTktByEnginner';

type Row = EngineerRow & Pick<InspectionRow, 'count' | 'finish_percent'>;

/** The inspections of an area's engineers. */
@Component({
  selector: 'page-zude-check-tkt',
  imports: [EngineerGrid, PAGE_PARTS],
  template: `
    <title-bar [title]="title" />
    <engineer-grid [report]="report" (choose)="checkTktDetail($event)">
      <ng-template let-row>
        {{ row.engineer_name }}<br />({{ row.count }}/{{ row.finish_percent }}%)
      </ng-template>
    </engineer-grid>
  `,
})
export class ZudeCheckTktPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  area_id: Code = '';
  area_name = '';
  areaIds = '';

  readonly report = new Answer(() => {
    const query = { area_id: this.area_id, areaIds: this.areaIds };
    return this.zude.getCommonUrlInfo<ZudeEngineerSummary<Row>>(API_CHECK_TKT_REPORT, query);
  });

  ngOnInit() {
    void this.report.ask();
  }

  get title() {
    return `巡检单${areaText(this.area_id, this.area_name)}`;
  }

  checkTktDetail({ engineer_id, engineer_name: enginner_name }: Row) {
    const { areaIds, area_id, area_name } = this;
    const inputs = { areaIds, area_id, area_name, enginner_name, engineer_id };
    void this.stack.push('ZudeCheckTktListPage', inputs);
  }
}
