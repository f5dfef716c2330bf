/*
 * Shows the number of engineers as totals by line of business and, when expanded, as a table with
 * a row for each area. The query always names the current month, as there is no filter for it.
 * Every total but the last comes straight from the reply; `other` works that one out from the
 * rest. An area's name is a button that leads to `areaPersonDetail`.
 */
import { Component } from '@angular/core';
import { difference, exactSum } from '../../../../models/amounts';
import { linesOf } from '../../../../models/lines';
import { StaffReport, StaffRow } from '../../../../models/service/summary';
import { Report } from './report';
import { RuledTable } from '../../ruled-table';
import { thisMonth } from '../../months';
import { SummaryBlock, SummaryFrame } from './summary-block';

const API_REPORT_PERSON_NUM_SEARCH = '/api/v1/ticket/areaPersonNumSearch';

/** They support all areas, and stand in no line of business. */
const SECOND_LINE = 'TS二线';

/** The engineers of each area, by their line of business. */
@Component({
  selector: 'staff-block',
  imports: [RuledTable, SummaryFrame],
  template: `
    @let all = report.value;
    <summary-block title="人员汇总" [block]="this">
      <span figures>
        (总数:{{ all?.count }}/MA:{{ all?.ma }}/MS:{{ all?.ms }}/PS:{{ all?.ps }}/OT:{{ other }})
      </span>
      @if (expanded && all) {
        <ruled-table>
          <table>
            <thead>
              <tr>
                @for (head of HEADS; track head) {
                  <th>{{ head }}</th>
                }
              </tr>
            </thead>
            <tbody>
              @for (area of linesOf(all.list); track $index) {
                <tr>
                  <td>
                    <button type="button" (click)="areaPersonDetail(area)">{{ area.name }}</button>
                  </td>
                  <td>{{ area.count }}</td>
                  <td>{{ area.count4 }}</td>
                  <td>{{ area.count3 }}</td>
                  <td>{{ area.count2 }}</td>
                  <td>{{ area.count5 }}</td>
                </tr>
              }
            </tbody>
          </table>
        </ruled-table>
      }
    </summary-block>
  `,
  providers: [{ provide: SummaryBlock, useExisting: StaffBlock }],
})
export class StaffBlock extends SummaryBlock {
  readonly linesOf = linesOf;
  /**
   * The order must match the cells of a row, which read `count`, `count4`, `count3`, `count2` and
   * `count5`. A column moved here alone would put figures under the wrong head.
   */
  readonly HEADS = ['区域', '人员总数', 'MA', 'MS', 'PS', 'OT'];

  readonly report = new Report(
    () => ({ keyword: '', areaIds: this.areaIds(), yearMM: thisMonth() }),
    (query) => this.zude.getCommonUrlInfo<StaffReport>(API_REPORT_PERSON_NUM_SEARCH, query),
  );

  /**
   * What is left of the total after the three named lines and the second line. With a count of
   * 100, PS 10, MS 20, MA 50 and 5 in the second line, the named ones make 85 and 15 remain.
   */
  get other() {
    const { value } = this.report;
    // The template reads this before there is a reply, when there is nothing to subtract from.
    if (!value) return '';
    const { count, ps, ms, ma, list } = value;
    // The second line has no total of its own in the reply, so its count is looked up among the
    // areas by name. If no row has that name, this is undefined.
    const second = linesOf(list).find(({ name }) => name === SECOND_LINE)?.count;
    // Wrapped in objects because `exactSum` takes rows and the name of the member to add.
    const named = [ps, ms, ma, second].map((figure) => ({ figure }));
    return difference(count, exactSum(named, 'figure'));
  }

  /**
   * The page gets the whole of `areaIds` besides the chosen area, and the month in the same form
   * as the query.
   */
  areaPersonDetail({ id: area_id, name: area_name }: StaffRow) {
    const inputs = { area_id, area_name, areaIds: this.areaIds(), yearMM: thisMonth() };
    void this.stack.push('ZudeAreaPersonPage', inputs);
  }
}
