import { Component, OnInit, inject } from '@angular/core';
import { queryOf } from '../../../forms/template-links';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import type { CardTemplate } from '../../../models/card-template';
import { readable } from '../../../navigation/messages';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface Cell {
  name: string;
}

interface Comparison {
  head: Cell[];
  rows: Cell[][];
}

/** Only a 0 is a refusal here, and its text has another name. */
interface ComparisonReply {
  result?: number | string;
  msg?: string;
  data?: Comparison;
}

/** What the suppliers of an order have asked for the same things, side by side. */
@Component({
  selector: 'page-enquiry-compare',
  imports: [PAGE_PARTS, PagedRows],
  template: `
    <title-bar [title]="labelDefList?.title ?? ''" />
    <paged-rows empty="没有比价信息" [list]="list">
      <ng-template let-data>
        <div class="wide">
          <table>
            <tr>
              @for (cell of data.head; track $index) {
                <th>{{ cell.name }}</th>
              }
            </tr>
            @for (row of data.rows; track $index) {
              <tr>
                @for (cell of row; track $index) {
                  <td>{{ cell.name }}</td>
                }
              </tr>
            }
          </table>
        </div>
      </ng-template>
    </paged-rows>
  `,
  styleUrl: './enquiryCompare.scss',
})
export class EnquiryComparePage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  labelDefList?: CardTemplate;
  URL = '';
  param = '';

  /** The whole comparison is one row of it. */
  readonly list = new PagedList<Comparison>(1, () => this.compare(), '');

  ngOnInit() {
    void this.list.reload();
  }

  private async compare() {
    try {
      const { URL, param } = this;
      const reply = await this.erp.getCommonUrlInfo<ComparisonReply>(URL, queryOf(param));
      if (String(reply.result) === '0') throw new Error(reply.msg || '没有数据');
      return { rows: [reply.data ?? []].flat() };
    } catch (failure) {
      throw new Error(`查询出错:${readable(failure)}`, { cause: failure });
    }
  }
}
