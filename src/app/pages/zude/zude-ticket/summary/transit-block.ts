import { Component } from '@angular/core';
import { FlowChoice } from '../../../../forms/flow-choice';
import { exactSum } from '../../../../models/amounts';
import { Code } from '../../../../models/codes';
import { TransitReport } from '../../../../models/service/summary';
import { SETTINGS } from '../../../../settings';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_PARTONWAY_SEARCH = '/api/v1/ticket/reportPartOnWaySearch';

/** Spare parts that engineers have picked up and not returned, and what they are worth. */
@Component({
  selector: 'transit-block',
  imports: [FigureGrid, FlowChoice, SummaryFrame],
  template: `
    @let all = report.value?.partOnWay;
    <summary-block title="备件在途" button="筛选" [block]="this">
      <button type="button" figures (click)="partOnWayDetail('', 'all')">
        (总数量{{ sum('count') }}/总价值¥{{ sum('countPrice') }})
      </button>
      @if (expanded && all) {
        <figure-grid [rows]="all.list" (choose)="partOnWayDetail($event.id, $event.name)">
          <ng-template let-area>
            <span [class.red]="+area.countGt30 > 0">
              {{ area.name }}<br />({{ area.count }}/¥{{ area.countPrice }})
            </span>
          </ng-template>
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-choice label="公司" [options]="COMPANIES" [(value)]="part_company" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: TransitBlock }],
})
export class TransitBlock extends SummaryBlock {
  part_company = '1';

  readonly COMPANIES = [
    { value: '', text: '全部' },
    ...SETTINGS.partCompanies.map((text, index) => ({ value: String(index + 1), text })),
  ];

  readonly report = new Report(
    () => ({ keyword: '', areaIds: this.areaIds(), part_company: this.part_company }),
    (query) => this.zude.getCommonUrlInfo<TransitReport>(API_REPORT_PARTONWAY_SEARCH, query),
  );

  override clear() {
    this.part_company = '';
  }

  sum(member: 'count' | 'countPrice') {
    return exactSum(this.report.value?.partOnWay?.list, member);
  }

  partOnWayDetail(area_id: Code, area_name: string) {
    const { part_company } = this.report.asked;
    const inputs = { area_id, area_name, info: this.report.value, part_company };
    void this.stack.push('ZudeReportPartonwayPage', inputs);
  }
}
