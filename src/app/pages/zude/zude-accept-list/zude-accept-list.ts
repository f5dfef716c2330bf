import { Component, OnInit, inject } from '@angular/core';
import { DatedText } from '../../../components/dated-text';
import { ListSearch } from '../../../lists/list-search';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText, framed } from '../../../lists/record-lines';
import { PageReply, ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { Changes } from '../../../navigation/unsaved';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { FeedbackDraft } from '../feedback-draft';
import { FeedbackPanel, ShownFeedback } from '../feedback-panel';
import { inBrackets } from '../title-texts';
import { ZudeAcceptList, backgroudColor, over3month } from './acceptance';

const API_REPORT_ACCEPTLIST_LIST = '/api/v1/ticket/acceptListList';
const API_SAVE_ACCEPT_FEEDBACK = '/api/v1/ticket/saveAcceptFeedback';

interface Written extends ServerReply {
  ZudeAcceptList?: ZudeAcceptList;
  error?: string;
}

const NAMES: RecordText<ZudeAcceptList>[][] = [
  [
    ['', 'project_num', 'bold'],
    ['', framed('project_name')],
    ['', framed('division_name')],
    ['', framed('service_category')],
    ['', framed('accept_month')],
  ],
];

const APART = '\u00a0'.repeat(5);

/** One feedback a month: how the panel calls it, and how its members begin. The oldest stands first. */
const MONTHS = [
  ['上上月反馈', 'last_last_month_'],
  ['上月反馈', 'last_month_'],
  ['本月反馈', ''],
] as const;

/** Projects that their customers have not accepted yet, and what managers write on them each month. */
@Component({
  selector: 'page-zude-accept-list',
  imports: [DatedText, FeedbackPanel, ListSearch, PAGE_PARTS, PagedRows, RecordLines],
  providers: [PageActions],
  template: `
    <title-bar [title]="title">
      <ion-toolbar>
        <list-search
          placeholder="项目号/项目名称/客户名称"
          cancel="clear"
          [(text)]="list.filter"
          (send)="list.reload()"
        />
      </ion-toolbar>
    </title-bar>
    <paged-rows [list]="list" empty="没有符合条件的项目">
      <ng-template let-record>
        <button
          type="button"
          [class]="'list-row ' + backgroudColor(record)"
          (click)="draft.show(record)"
        >
          <record-lines [lines]="NAMES" [record]="record" />
          <span class="more">
            项目日期：<dated-text [text]="(record.start_date ?? '') + '~'" /><dated-text
              [class.late]="over3month(record.end_date)"
              [text]="record.end_date"
            />
          </span>
          <span class="more">
            销售区域：{{ record.sale_area }} 客户名称：{{ record.cust_name }}
          </span>
          <span class="more">客户地址：{{ record.cust_addr }}</span>
        </button>
      </ng-template>
    </paged-rows>
    @let record = draft.row;
    <feedback-panel
      action="复制反馈"
      [title]="record?.project_num ?? ''"
      [entries]="entries"
      [save]="record?.feedback === '' ? '反馈' : '修改反馈'"
      [(text)]="draft.text"
      [open]="!!record"
      (openChange)="draft.close()"
      (act)="draft.copy($event.text)"
      (send)="addFeedback()"
    />
  `,
  styles: `
    .more {
      display: block;
      font-size: 14px;
      line-height: 1.45;
    }

    .late {
      color: var(--ion-color-danger);
    }

    .primary,
    .danger {
      --caption: #fff;
      color: #fff;

      .late {
        padding: 1px 4px;
        border-radius: 4px;
        background: rgb(0 0 0 / 60%);
        color: #ffd700;
      }
    }

    .primary {
      background: var(--ion-color-primary);
    }

    .danger {
      background: var(--ion-color-danger);
    }
  `,
})
export class ZudeAcceptListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);

  /** The area has no other mark here. */
  area_name = '';
  /** Of any month: empty. */
  accept_list_yearMM = '';

  readonly list = new PagedList<ZudeAcceptList>(
    10,
    (page, searchKey) => {
      const { area_name, accept_list_yearMM: yearMM } = this;
      const query = { area_name, yearMM, searchKey, ...page };
      type Reply = PageReply<ZudeAcceptList>;
      return this.zude.getCommonUrlInfo<Reply>(API_REPORT_ACCEPTLIST_LIST, query);
    },
    '',
  );
  readonly draft = new FeedbackDraft<ZudeAcceptList>(
    () => this.list.rows,
    ({ accept_list_id }) => accept_list_id,
    ({ feedback }) => feedback,
  );
  readonly changes = new Changes(() => this.draft.unsent);
  readonly NAMES = NAMES;
  readonly backgroudColor = backgroudColor;
  readonly over3month = over3month;

  ngOnInit() {
    void this.list.reload();
  }

  get title() {
    const month = this.accept_list_yearMM;
    return `验收单${inBrackets(this.area_name)}${month ? inBrackets(month) : ''}`;
  }

  /** All but empty ones: what the server leaves out counts as written. */
  get entries(): ShownFeedback[] {
    const { row } = this.draft;
    if (!row) return [];
    return MONTHS.filter(([, month]) => row[`${month}feedback`] !== '').map(([id, month]) => ({
      id,
      heading: [id, row[`${month}updater`], row[`${month}updated`]].join(APART),
      text: row[`${month}feedback`] ?? '',
    }));
  }

  async addFeedback() {
    const { text: feedback, row } = this.draft;
    if (!feedback) return this.page.toast('请输入反馈信息');
    if (!row) return;
    const { accept_list_id } = row;
    const reply = await this.page.send(
      () =>
        this.zude.postCommonUrlInfo<Written>(API_SAVE_ACCEPT_FEEDBACK, {
          accept_list_id,
          feedback,
        }),
      { refused: ({ error }) => error || '操作失败', as: 'toast' },
    );
    if (reply) {
      const held = this.draft.held(row);
      this.draft.accepted(row, feedback);
      this.list.change((project) => project === held, reply.ZudeAcceptList ?? {});
    } else void this.list.renew();
  }
}
