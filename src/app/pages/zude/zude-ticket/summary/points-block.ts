/*
 * Shows points for a span of months, by project or by person. The filters only change the fields;
 * the figures follow them at the next `ask()`, so what is on show is laid out by `report.asked`
 * and not by the fields. By person there is a total and, when expanded, a grid. By project there
 * are the summed kinds while closed and an entry for each area when expanded. Either way a chosen
 * area goes to `userpointDetail`.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { FlowChoice } from '../../../../forms/flow-choice';
import { linesOf } from '../../../../models/lines';
import { PointsReport, PointsRow } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { FigureRows, LabelledFigure } from '../../figure-rows';
import { pointFigures } from '../../point-figures';
import { Report } from './report';
import { thisYear } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_USERPOINT_SEARCH = '/api/v1/ticket/userpointSearch';

/** The points for the engineers' work, counted by project or by person. */
@Component({
  selector: 'points-block',
  imports: [FigureGrid, FigureRows, FlowChoice, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="服务积分汇总" button="筛选" [block]="this">
      @if (all && byPerson) {
        <span figures>(总积分:{{ all.count }})</span>
      }
      @if (all && expanded && byPerson) {
        <figure-grid [rows]="all.list" (choose)="userpointDetail($event)">
          <ng-template let-area>{{ area.name }}<br />({{ area.point_count }})</ng-template>
        </figure-grid>
      } @else if (all && expanded) {
        @for (area of linesOf(all.list); track $index) {
          <button type="button" class="entry" (click)="userpointDetail(area)">
            <strong>{{ area.name }}</strong>
            <figure-rows [rows]="pointFigures(area, ['point_other'])" />
          </button>
        }
      } @else if (all && !byPerson) {
        <div class="entry"><figure-rows [rows]="sums(all)" /></div>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="开始年月" kind="month" [(value)]="point_yearMM_start" />
      <flow-date label="结束年月" kind="month" [(value)]="point_yearMM_end" />
      <flow-choice label="统计维度" [options]="DIMENSIONS" [(value)]="pointType" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: PointsBlock }],
})
export class PointsBlock extends SummaryBlock {
  /**
   * January of the current year, in the form "2026-01". `clear()` must set the same defaults
   * again.
   */
  point_yearMM_start = `${thisYear()}-01`;
  point_yearMM_end = '';
  pointType = '0';

  readonly DIMENSIONS = [
    { value: '1', text: '人员维度' },
    { value: '0', text: '项目维度' },
  ];
  /**
   * A template can reach only members of its class, so the imported functions are held as fields.
   */
  readonly pointFigures = pointFigures;
  readonly linesOf = linesOf;

  /**
   * The fields carry a `point_` prefix that the query does without; `asked` therefore has the
   * short names, which `userpointDetail` turns back.
   */
  readonly report = new Report(
    () => {
      const { point_yearMM_start: yearMM_start, point_yearMM_end: yearMM_end, pointType } = this;
      return { yearMM_start, yearMM_end, pointType, areaIds: this.areaIds() };
    },
    (query) => this.zude.getCommonUrlInfo<PointsReport>(API_REPORT_USERPOINT_SEARCH, query),
  );

  /**
   * `areaIds` is no filter of this block and is left alone.
   */
  override clear() {
    this.point_yearMM_start = `${thisYear()}-01`;
    this.point_yearMM_end = '';
    this.pointType = '0';
  }

  /** As the figures were asked for: the user may be choosing something else. */
  get byPerson() {
    // The template reads this before the first `ask()`, when `asked` is still undefined, hence the
    // `?.`. The result is then false, but nothing is laid out until there is a reply.
    return this.report.asked?.pointType === '1';
  }

  /**
   * The figures go in as the reply has them, in the order in which the rows are to stand.
   */
  sums(all: PointsReport): LabelledFigure[] {
    return [
      ['总积分', all.count],
      ['MA', all.countMa],
      ['PS', all.countPs],
      ['MS', all.countMs],
      ['1.5线', all.countL15],
      ['其他', all.point_other],
    ];
  }

  userpointDetail(item: PointsRow) {
    // Months and dimension come from the query behind the figures, so the page opens for what the
    // user sees even if the filters have been changed since. An area can be chosen only once a
    // reply is there, so `asked` is set.
    const { yearMM_start, yearMM_end, areaIds, pointType } = this.report.asked;
    void this.stack.push('ZudeUserpointPage', {
      area_id: item.id,
      area_name: item.name,
      item,
      areaIds,
      point_yearMM_start: yearMM_start,
      point_yearMM_end: yearMM_end,
      pointType,
    });
  }
}
