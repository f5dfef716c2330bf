/*
 * Pages through the spare parts still out with engineers, as rows that can't be tapped. The fields
 * come from the page that opens this one and serve twice: they are the filters of the request, and
 * the area, the age and the engineer also make the title. The number of parts comes the same way,
 * because the list needs a total.
 */
import { Component, OnInit, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText, framed } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageReply, came } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { inBrackets } from '../title-texts';
import { TRANSIT_AGES } from '../transit-ages';

const API_PART_ON_WAY_DETAIL = '/api/v1/ticket/partOnWayDetail';

/** A part as the warehouse has booked it out. */
type PartLine = Partial<
  Record<
    | 'dateinoutstr'
    | 'c_warehouse_name'
    | 'engineer_name'
    | 'engineer_leader'
    | 'pdocno'
    | 'm_product_name'
    | 'branchname'
    | 'daname'
    | 'xiname'
    | 'sn'
    | 'location_code'
    | 'product_description'
    | 'callid'
    | 'mpname'
    | 'mpmodel'
    | 'cust'
    | 'qty'
    | 'settleprice'
    | 'notReturnTime',
    Code
  >
>;

/**
 * An inner array is one line of the row. An entry holds a label, then the member or function that
 * gives the text, and at times a style; where the label is empty, the value stands alone.
 */
const LINES: RecordText<PartLine>[][] = [
  [
    ['业务日期', 'dateinoutstr', 'red'],
    ['', framed('c_warehouse_name')],
    ['', framed('engineer_name')],
    ['', framed('engineer_leader')],
    ['', framed('pdocno')],
  ],
  [
    ['', 'm_product_name', 'bold'],
    ['', framed('branchname')],
    ['', framed('daname')],
    ['', framed('xiname')],
    ['', framed('sn')],
    ['', framed('location_code')],
  ],
  [['', 'product_description']],
  [
    ['call号', 'callid'],
    ['', framed('mpname')],
    ['', framed('mpmodel')],
    ['', framed('cust')],
  ],
  [
    ['数量:', 'qty'],
    ['结算成本价:', 'settleprice'],
    ['未归还时间:', 'notReturnTime'],
  ],
];

/** The parts of one age that an engineer, or everybody in an area, still has. */
@Component({
  selector: 'page-zude-report-partonway-list',
  imports: [PAGE_PARTS, PagedRows, RecordLines],
  template: `
    <title-bar [title]="title" />
    <paged-rows [list]="list" empty="没有在途备件">
      <ng-template let-part>
        <div class="list-row"><record-lines [lines]="LINES" [record]="part" /></div>
      </ng-template>
    </paged-rows>
  `,
})
export class ZudeReportPartonwayListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  area_id: Code = '';
  area_name = '';
  dayType = '';
  /** Of all engineers: "all". */
  enginner_name = '';
  part_company = '';
  /** How many there are: the replies don't tell. */
  count: Code = 0;

  readonly list = new PagedList<PartLine>(
    20,
    async (page) => {
      const { area_id, area_name, dayType, enginner_name, part_company } = this;
      const query = { area_id, area_name, dayType, enginner_name, part_company, ...page };
      const reply = came(
        await this.zude.getCommonUrlInfo<PageReply<PartLine>>(API_PART_ON_WAY_DETAIL, query),
      );
      // count is a Code and may arrive as text, so it is turned into a number: '12' becomes 12. It
      // has to fit the filters above, as nothing in the reply corrects it.
      return { ...reply, totalCount: Number(this.count) };
    },
    '',
  );
  readonly LINES = LINES;

  ngOnInit() {
    void this.list.reload();
  }

  get title() {
    // A dayType that TRANSIT_AGES doesn't know finds no age, and the title goes without that
    // bracket.
    const age = TRANSIT_AGES.find(({ dayType }) => dayType === this.dayType);
    // With area_name 'all' the engineer is left out, whatever enginner_name holds.
    const engineer = this.area_name === 'all' ? '' : inBrackets(this.enginner_name);
    return `备件在途${inBrackets(this.area_name)}${age ? `(${age.title})` : ''}${engineer}`;
  }
}
