import { Component, OnInit, inject } from '@angular/core';
import { queryOf } from '../../../forms/template-links';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import type { CardTemplate } from '../../../models/card-template';
import { linesOf } from '../../../models/lines';
import { readable } from '../../../navigation/messages';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { refusalIn } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

type Cells = ({ name?: string } | null)[];

/** The texts of all cells. */
interface Comparison {
  head: unknown[];
  rows: unknown[][];
}

/** Only a 0 is a refusal here, and its text has another name. */
interface ComparisonReply {
  result?: number | string;
  msg?: string;
  data?: { head?: Cells; rows?: Cells[] };
}

const textsOf = (cells: Cells | undefined) => linesOf(cells).map((cell) => cell?.name);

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
              @for (text of data.head; track $index) {
                <th>{{ text }}</th>
              }
            </tr>
            @for (row of data.rows; track $index) {
              <tr>
                @for (text of row; track $index) {
                  <td>{{ text }}</td>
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
      const reply = await this.erp.getCommonUrlInfo<ComparisonReply | null>(URL, queryOf(param));
      const refusal = refusalIn(reply);
      if (refusal) throw new Error(refusal);
      const { head, rows } = reply?.data || {};
      return { rows: head ? [{ head: textsOf(head), rows: linesOf(rows).map(textsOf) }] : [] };
    } catch (failure) {
      throw new Error(`查询出错:${readable(failure)}`, { cause: failure });
    }
  }
}
