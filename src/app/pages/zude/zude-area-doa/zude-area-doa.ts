import { Component } from '@angular/core';
import { DoaRow } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { RuledTable } from '../ruled-table';

const MONTHS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;

/** How many of an area's spare parts were dead on arrival, month by month. */
@Component({
  selector: 'page-zude-area-doa',
  imports: [PAGE_PARTS, RuledTable],
  template: `
    <title-bar [title]="title" />
    <ion-content>
      <ruled-table>
        <table>
          <thead>
            <tr>
              <th>月份</th>
              <th>备件出库数</th>
              <th>备件DOA</th>
              <th>备件率</th>
            </tr>
          </thead>
          <tbody>
            @for (row of rows; track row.label) {
              <tr>
                <td>{{ row.label }}</td>
                <td>{{ row.sent }}</td>
                <td>{{ row.dead }}</td>
                <td>{{ row.rate }}</td>
              </tr>
            }
          </tbody>
        </table>
      </ruled-table>
    </ion-content>
  `,
})
export class ZudeAreaDoaPage {
  /** None when the hub had none yet. */
  area_doa?: DoaRow;

  get title() {
    return this.area_doa ? `${this.area_doa.doa_year ?? ''}${this.area_doa.area ?? ''}` : 'DOA';
  }

  /** Months to come are empty. */
  get rows() {
    const { area_doa: doa } = this;
    if (!doa) return [];
    return [...MONTHS, '' as const]
      .map((month) => ({
        label: month ? `${month}月` : '合计',
        sent: doa[`part_send${month}`],
        dead: doa[`part_doa${month}`],
        rate: doa[`part_doa_rate${month}`],
      }))
      .filter(({ sent }) => sent !== '' && sent !== 0);
  }
}
