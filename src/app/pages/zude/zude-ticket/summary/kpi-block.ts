/*
 * Shows four measures of one year as rows while the block is closed, and as tabs over a grid of
 * areas when it is expanded. Two reports feed it: `info_kpi_year` gives the totals, `report` the
 * figures by area. `MEASURES` links each tab to its member and unit, so the rows, tabs and grid
 * all read the same keys. Turning the year flips `curKpiYear` and asks nothing, since the getters
 * then pick other parts of the same replies.
 */
import { Component } from '@angular/core';
import { Code, same } from '../../../../models/codes';
import { KpiAreaReport, KpiYearReport, Kpis } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { FigureRows, LabelledFigure } from '../../figure-rows';
import { FigureTabs } from '../../figure-tabs';
import { Report } from './report';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_KPI_AREA_SEARCH = '/api/v1/ticket/KpiAreaSearch';
const API_REPORT_KPI_SEARCH = '/api/v1/ticket/KpiSearch';

interface Measure {
  value: string;
  title: string;
  meaning: string;
  /**
   * The same key is read from the year's totals and from each area's row.
   */
  member: keyof Kpis;
  unit: string;
}

const MEASURES: Measure[] = [
  { value: '1', title: 'CAPT', meaning: '故障平均处理时长', member: 'count', unit: '天' },
  { value: '2', title: 'VCAPT', meaning: 'VIP客户故障平均处理时长', member: 'count2', unit: '天' },
  { value: '3', title: '3DCR', meaning: '故障3天完成率', member: 'count3', unit: '%' },
  { value: '4', title: '7DR', meaning: '故障报修超时比例', member: 'count4', unit: '%' },
];

/** How fast faults are mended. Both years come at once. */
@Component({
  selector: 'kpi-block',
  imports: [FigureGrid, FigureRows, FigureTabs, SummaryFrame],
  template: `
    <summary-block
      title="KPI数据汇总"
      [button]="year + '年度'"
      [block]="this"
      (turn)="KPIYearChanged()"
    >
      @if (!expanded) {
        @if (info_kpi_year.value?.yearReport?.length) {
          <div class="entry"><figure-rows [rows]="figures" /></div>
        }
      } @else if (report.value?.kpiReport?.length) {
        <figure-tabs [tabs]="tabs" [(tab)]="kpiReportTab" (open)="kpiDetail($event)" />
        <figure-grid [rows]="kpiReport" (choose)="kpiDetail(kpiReportTab, $event.id, $event.name)">
          <ng-template let-area
            >{{ area.name }}({{ area[shown.member] }}{{ shown.unit }})</ng-template
          >
        </figure-grid>
      }
    </summary-block>
  `,
  providers: [{ provide: SummaryBlock, useExisting: KpiBlock }],
})
export class KpiBlock extends SummaryBlock {
  /** "1": this year, "0": the last one. */
  curKpiYear: '0' | '1' = '1';
  /**
   * Must be the `value` of a measure, as `shown` relies on finding one.
   */
  kpiReportTab = '1';

  readonly report = new Report(
    () => ({ areaIds: this.areaIds(), area_id: '', area_name: '', year: '0' }),
    (query) => this.zude.getCommonUrlInfo<KpiAreaReport>(API_REPORT_KPI_AREA_SEARCH, query),
  );

  readonly info_kpi_year = new Report(
    () => ({ areaIds: this.areaIds(), area_id: '', year: '0' }),
    (query) => this.zude.getCommonUrlInfo<KpiYearReport>(API_REPORT_KPI_SEARCH, query),
  );

  /**
   * Both must stand here: `ask()` sends what this list holds, and the frame looks through it for a
   * failure to show.
   */
  override get reports() {
    return [this.report, this.info_kpi_year];
  }

  get year() {
    return this.yearAt(this.curKpiYear);
  }

  get shown() {
    return MEASURES.find(({ value }) => value === this.kpiReportTab)!;
  }

  /**
   * A missing figure leaves the bare unit, while a zero is kept, as in "0天", because `??` passes
   * over only null and undefined.
   */
  get figures(): LabelledFigure[] {
    const all = this.ofYear;
    return MEASURES.map(({ meaning, member, unit }) => [meaning, `${all?.[member] ?? ''}${unit}`]);
  }

  /**
   * Without an entry for the year the tab has no figure at all, not even empty brackets.
   */
  get tabs() {
    const all = this.ofYear;
    return MEASURES.map(({ value, title, member, unit }) => {
      return { value, title, figure: all ? `(${all[member] ?? ''}${unit})` : '' };
    });
  }

  /**
   * The rows by area are picked by the year they carry, unlike the totals in `ofYear`, which are
   * picked by their place.
   */
  get kpiReport() {
    return this.report.value?.kpiReport?.filter(({ year }) => same(year, this.year));
  }

  KPIYearChanged() {
    this.curKpiYear = this.curKpiYear === '1' ? '0' : '1';
  }

  /** Without an area: of all that the user may see. */
  kpiDetail(tab: string, area_id: Code = '', area_name = '') {
    const inputs = { area_id, area_name, areaIds: this.areaIds(), year: this.year, tab };
    void this.stack.push('ZudeKpiPage', inputs);
  }

  /**
   * The flag is also the index: "1" reads `yearReport[1]`, this year, and "0" reads
   * `yearReport[0]`, the last one.
   */
  private get ofYear() {
    return this.info_kpi_year.value?.yearReport?.[Number(this.curKpiYear)];
  }
}
