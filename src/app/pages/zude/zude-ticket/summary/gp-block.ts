/*
 * Shows the areas' project count, GP, NSR and cost for a span of months within one year.
 * Collapsed, it adds up the rows of the report on the client, with the cost details on demand;
 * expanded, it lists the areas one by one. The report keeps its query under the names of the
 * filter fields, which the detail page gets too, and translates them into the server's names only
 * when it sends the request. The service types for the menu are loaded separately.
 */
import { Component, OnInit, inject } from '@angular/core';
import { FlowDate, FlowText } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { ListAnswer } from '../../../../lists/answer';
import { exactSum } from '../../../../models/amounts';
import { rowsIn } from '../../../../models/server-reply';
import { GP_COSTS, GpRow } from '../../../../models/service/summary';
import { moneyText } from '../../../../pipes/money';
import { WorkflowProvider } from '../../../../providers/workflow/workflow-provider';
import { FigureRows, LabelledFigure } from '../../figure-rows';
import { Report } from './report';
import { MONTH_OPTIONS, thisMonth, thisYear } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_GP_SERVICE_TYPE = '/api/v1/gp/queryServiceType';
const API_GP_SEARCH = '/api/v1/gp/areagp';

/** What the areas' projects earn, as the ERP books it. */
@Component({
  selector: 'gp-block',
  imports: [FigureRows, FlowChoice, FlowDate, FlowText, SummaryFrame],
  template: `
    <summary-block title="GP数据汇总" button="筛选" [block]="this">
      @if (expanded) {
        @for (area of report.value; track $index) {
          <button type="button" class="entry" (click)="areaGpDetail(area.AREA)">
            <strong>{{ area.AREA }}</strong>
            <figure-rows [rows]="figuresOf(area)" />
          </button>
        }
      } @else if (report.value) {
        <button type="button" class="entry" (click)="areaGpDetail('')">
          <figure-rows [rows]="sums" />
        </button>
        @if (showCosts) {
          <div class="entry"><figure-rows [rows]="costs" /></div>
        }
        <button type="button" class="link" (click)="showCosts = !showCosts">
          {{ showCosts ? '隐藏成本明细' : '显示成本明细' }}
        </button>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="年份" kind="year" [(value)]="gp_year" />
      <flow-choice label="开始月份" [options]="monthArray" [(value)]="gp_month_start" />
      <flow-choice label="结束月份" [options]="monthArray" [(value)]="gp_month_end" />
      <flow-text clearable label="项目号" [(value)]="gp_pnum" />
      <flow-choice
        multiple
        label="服务分类"
        valueKey="SERVICETYPE"
        textKey="SERVICENAME"
        [options]="service_type_array"
        [(value)]="gp_serviceType"
      />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: GpBlock }],
})
export class GpBlock extends SummaryBlock implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  gp_year = thisYear();
  gp_month_start = '01';
  /**
   * Cuts the month out of a text such as '2024-07', which leaves '07', the same two-digit form as
   * the start.
   */
  gp_month_end = thisMonth().slice(5);
  gp_pnum = '';
  /**
   * Empty until something is chosen, then a list of codes; the request copes with both.
   */
  gp_serviceType: string[] | '' = '';
  showCosts = false;
  readonly monthArray = MONTH_OPTIONS;

  readonly service_type_array = new ListAnswer(() =>
    this.erp.getReportInfo<object[]>(API_GP_SERVICE_TYPE),
  );

  /**
   * Being a function, it reads the fields and areaIds when the report calls it, not while this
   * field is being set.
   */
  readonly report = new Report(
    () => {
      const { gp_year, gp_month_start, gp_month_end, gp_pnum, gp_serviceType } = this;
      return {
        gp_year,
        gp_month_start,
        gp_month_end,
        gp_pnum,
        gp_serviceType,
        areaIds: this.areaIds(),
      };
    },
    async ({ gp_year, gp_month_start, gp_month_end, gp_pnum, gp_serviceType, areaIds }) => {
      // Both ends use the same year, so the span cannot cross a new year: 2024 with '01' and '07'
      // gives '2024-01' to '2024-07'. Wrapping and flattening brings both forms of the service
      // type to one text: '' stays '', and ['A', 'B'] becomes 'A,B'.
      const query = {
        start: `${gp_year}-${gp_month_start}`,
        end: `${gp_year}-${gp_month_end}`,
        pum: gp_pnum,
        areaIds,
        serviceType: [gp_serviceType].flat().join(','),
      };
      return rowsIn(await this.erp.getReportInfo<GpRow[]>(API_GP_SEARCH, query));
    },
  );

  /**
   * Runs once and is not waited for, so the report does not depend on the service types having
   * arrived.
   */
  ngOnInit() {
    void this.service_type_array.ask();
  }

  /** The service types stay. */
  override clear() {
    // January to the current month again, as at the start. The report stays as it is until it is
    // asked anew.
    this.gp_year = thisYear();
    this.gp_month_start = '01';
    this.gp_month_end = thisMonth().slice(5);
    this.gp_pnum = '';
  }

  /**
   * Computed afresh from the report's rows at each reading, so no total has to be kept in step
   * with them. The project count is added up directly because it is no amount of money.
   */
  get sums(): LabelledFigure[] {
    return [
      ['项目数', exactSum(this.report.value, 'COUNT')],
      ['GP', this.sum('GP')],
      ['NSR', this.sum('NSR')],
      ['成本', this.sum('COST')],
    ];
  }

  /**
   * GP_COSTS maps members of a row to their labels, so an entry added there appears here with its
   * sum and in the same order. The cast is needed because Object.entries gives its keys as plain
   * strings.
   */
  get costs() {
    return Object.entries(GP_COSTS).map(([member, label]): LabelledFigure => [
      label,
      this.sum(member as keyof typeof GP_COSTS),
    ]);
  }

  /**
   * The same four figures in the same order as sums, but for a single area.
   */
  figuresOf({ COUNT, GP, NSR, COST }: GpRow): LabelledFigure[] {
    return [
      ['项目数', COUNT],
      ['GP', moneyText(GP, '¥')],
      ['NSR', moneyText(NSR, '¥')],
      ['成本', moneyText(COST, '¥')],
    ];
  }

  areaGpDetail(area_name: string) {
    // Spreads the whole query, so its member names are also the inputs of the detail page;
    // renaming one in the report changes both. An empty area_name comes from the button with the
    // sums.
    void this.stack.push('ZudeAreaGpListPage', { ...this.report.asked, area_name });
  }

  /**
   * AREA is excluded because it holds the area's name, which cannot be added up.
   */
  private sum(member: Exclude<keyof GpRow, 'AREA'>) {
    return moneyText(exactSum(this.report.value, member));
  }
}
