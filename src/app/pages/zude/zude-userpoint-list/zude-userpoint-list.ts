import { Component, OnInit, inject } from '@angular/core';
import { PointRow } from '../../../components/point-row';
import { SumFooter } from '../../../forms/sum-footer';
import { Code, same } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { PointSums, ZudeUserPoint } from '../../../models/service/event';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { ReportLists, TabbedReport } from '../tabbed-report';
import { inBrackets, periodText } from '../title-texts';

const API_REPORT_USERPOINT_LIST = '/api/v1/ticket/userpointList';

const ALL = { tab1: '总积分' };
const LINES = { ...ALL, tab2: 'MA', tab3: 'PS', tab4: 'MS', tab5: '1.5线', tab6: '其他' };

/** The points for the work on a project, by line of business, or all those of an engineer. */
@Component({
  selector: 'page-zude-userpoint-list',
  imports: [PAGE_PARTS, PointRow, SumFooter, TabbedReport],
  template: `
    <tabbed-report [title]="title" [lists]="lists" empty="没有积分">
      <ng-template let-point>
        <point-row [point]="point" [of]="lists.tab === 'tab6' ? 'line' : 'engineer'" />
      </ng-template>
      <ion-footer><sum-footer [sums]="[{ label: '积分合计', value: sum }]" /></ion-footer>
    </tabbed-report>
  `,
})
export class ZudeUserpointListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  point_yearMM_start = '';
  point_yearMM_end = '';
  name = '';
  /** Of the project or the engineer. */
  id: Code = '';
  /** "1": an engineer's. */
  pointType: Code = '';

  lists!: ReportLists<ZudeUserPoint, PointSums>;

  ngOnInit() {
    this.lists = new ReportLists(this.ofEngineer ? ALL : LINES, 'tab1', (tab, page) => {
      const query = {
        yearMM_start: this.point_yearMM_start,
        yearMM_end: this.point_yearMM_end,
        engineer_id: this.ofEngineer ? this.id : '',
        n_locationcode_id: this.ofEngineer ? '' : this.id,
        tab,
        ...page,
      };
      type Reply = PageReply<ZudeUserPoint> & PointSums;
      return this.zude.getCommonUrlInfo<Reply>(API_REPORT_USERPOINT_LIST, query);
    });
  }

  ionViewWillEnter() {
    this.lists.entered();
  }

  get title() {
    const kind = this.ofEngineer ? '用户积分' : '项目积分';
    const period = periodText(this.point_yearMM_start, this.point_yearMM_end);
    return `${kind}${inBrackets(this.name)}${period}`;
  }

  get sum() {
    return String(this.lists.list.reply?.get_point_sum ?? 0);
  }

  private get ofEngineer() {
    return same(this.pointType, 1);
  }
}
