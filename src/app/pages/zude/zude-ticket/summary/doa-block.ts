/*
 * Shows the year's count of spare parts sent, those dead on arrival and the rate between them, in
 * total and by area. The year field feeds the report's query, which does not include the areas.
 * The button names the year of the report rather than that of the field, and a tap on the total or
 * on an area passes that row to the detail page.
 */
import { Component } from '@angular/core';
import { FlowDate } from '../../../../forms/field-rows';
import { DoaReport, DoaRow } from '../../../../models/service/summary';
import { FigureGrid } from '../../figure-grid';
import { Report } from './report';
import { thisYear } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_DOA_SEARCH = '/api/v1/ticket/queryDoaRate';

/** How many of the company's spare parts were dead on arrival. */
@Component({
  selector: 'doa-block',
  imports: [FigureGrid, FlowDate, SummaryFrame],
  template: `
    @let all = report.value;
    @let total = all?.total;
    <summary-block title="DOA数据率汇总" [button]="year + '年度'" [block]="this">
      <button type="button" figures (click)="areaDoaDetail(total)">
        (备件出库数:{{ total?.part_send }}/备件DOA:{{ total?.part_doa }}/DOA率:{{
          total?.part_doa_rate
        }})
      </button>
      @if (expanded && all) {
        <figure-grid [rows]="all.area" (choose)="areaDoaDetail($event)">
          <ng-template let-row>
            {{ row.area }}({{ row.part_send }}/{{ row.part_doa }}/{{ row.part_doa_rate }})
          </ng-template>
        </figure-grid>
      }
    </summary-block>
    <ng-template #filters>
      <flow-date label="年份" kind="year" [(value)]="doaYear" />
    </ng-template>
  `,
  providers: [{ provide: SummaryBlock, useExisting: DoaBlock }],
})
export class DoaBlock extends SummaryBlock {
  doaYear = thisYear();

  readonly report = new Report(
    () => ({ year: this.doaYear }),
    (query) => this.zude.getCommonUrlInfo<DoaReport>(API_DOA_SEARCH, query),
  );

  /**
   * If the report was asked for 2023 and the menu is moved to 2024 without applying, the button
   * still says 2023年度. Before anything is asked the field's own year is shown.
   */
  get year() {
    return this.report.asked?.year ?? this.doaYear;
  }

  override clear() {
    this.doaYear = thisYear();
  }

  /**
   * Receives the row itself and not a name. It is undefined if the heading is tapped before the
   * total is there.
   */
  areaDoaDetail(area_doa?: DoaRow) {
    void this.stack.push('ZudeAreaDoaPage', { area_doa });
  }
}
