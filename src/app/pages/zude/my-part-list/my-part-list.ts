import { Component, OnInit, inject } from '@angular/core';
import { ListTab, ListTabs } from '../../../lists/list-tabs';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { came, rowsIn } from '../../../models/server-reply';
import { ZudePartInfo } from '../../../models/service/part';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { SharedCounts } from '../shared-counts';

const API_MY_PART_LIST = '/api/v1/part/list';

/** How many parts each list has: every reply tells all three. */
interface Counts {
  receiveCount?: Code;
  returnCount?: Code;
  rtnconfirmCount?: Code;
}

type PartTab = ListTab<PagedList<ZudePartInfo, string, Counts>>;

const LINES: RecordText<ZudePartInfo>[][] = [
  [['ERP申请号：', 'erpNo', 'bold']],
  [
    [
      '事件单号：',
      ({ eventId, zude_tkt_event_no }) => `${eventId ?? ''}(${zude_tkt_event_no ?? ''})`,
    ],
  ],
  [['申请备件PN：', 'part_apply']],
  [['备件状态：', 'partStatus']],
  [['派件时间：', 'dispatchTm']],
];

/** The spare parts that the user has, and those that are on their way back. */
@Component({
  selector: 'page-my-part-list',
  imports: [ListTabs, PAGE_PARTS, PagedRows, RecordLines],
  template: `
    <title-bar title="我的备件">
      <ion-toolbar><list-tabs [tabs]="tabs" [(tab)]="curStatus" /></ion-toolbar>
    </title-bar>
    <paged-rows [list]="list" empty="没有备件">
      <ng-template let-part>
        <button type="button" class="list-row" (click)="gotoPartDetail(part)">
          <record-lines [lines]="LINES" [record]="part" />
        </button>
      </ng-template>
    </paged-rows>
  `,
})
export class MyPartListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  private readonly counts = new SharedCounts<Counts>();
  readonly tabs = [
    this.tab('receive', '已领'),
    this.tab('return', '预返件'),
    this.tab('rtnconfirm', '返件申请'),
  ];
  curStatus = 'receive';
  readonly LINES = LINES;

  ngOnInit() {
    void this.list.reload();
  }

  get list() {
    return this.tabs.find(({ value }) => value === this.curStatus)!.list;
  }

  gotoPartDetail(part: ZudePartInfo) {
    void this.stack.push('ZudePartDetailPage', { part });
  }

  private tab(what: 'receive' | 'return' | 'rtnconfirm', title: string): PartTab {
    const count = () => this.counts.value[`${what}Count`] ?? 0;
    const list = new PagedList<ZudePartInfo, string, Counts>(
      20,
      async (page) => {
        const query = { what, ...page };
        type Reply = Counts & { partList?: ZudePartInfo[] };
        const tell = this.counts.ask();
        const reply = came(await this.zude.getCommonUrlInfo<Reply>(API_MY_PART_LIST, query));
        const rows = rowsIn(reply, 'partList');
        tell(reply);
        return { ...reply, rows, totalCount: reply[`${what}Count`] };
      },
      '',
    );
    return { value: what, title, list, total: count };
  }
}
