import { Component, OnInit, inject } from '@angular/core';
import { ListSearch } from '../../../lists/list-search';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText, framed } from '../../../lists/record-lines';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { PageReply, ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { Changes } from '../../../navigation/unsaved';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { FeedbackDraft } from '../feedback-draft';
import { FeedbackPanel } from '../feedback-panel';

const API_REPORT_TPPROJECT_LIST = '/api/v1/ticket/tpProjectList';
const API_SAVE_TPPROJECT = '/api/v1/ticket/saveTpFeedback';
const API_DELETE_TPPROJECT = '/api/v1/ticket/deleteTpFeedback';

interface ZudeTpFeedback {
  tp_feedback_id: Code;
  creater?: string;
  createdStr?: string;
  feedback?: string;
}

interface ZudeTpProject {
  n_locationcode_id: Code;
  project_num?: string;
  project_name?: string;
  project_status?: string;
  cust_name?: string;
  start_date?: string;
  end_date?: string;
  sale_area?: string;
  created?: string;
  feedbackCount?: Code;
  /** The latest first. */
  tp_feedback?: ZudeTpFeedback[];
}

interface Written extends ServerReply {
  tpFeedbackList?: ZudeTpFeedback[];
  error?: string;
}

const saidBy = ({ creater, createdStr }: ZudeTpFeedback) => `${creater ?? ''} ${createdStr ?? ''}`;

const LINES: RecordText<ZudeTpProject>[][] = [
  [
    ['', 'project_num', 'bold'],
    ['', framed('project_name')],
    ['', framed('project_status')],
    ['', framed('cust_name')],
  ],
  [['项目日期：', ({ start_date, end_date }) => `${start_date ?? ''}~${end_date ?? ''}`]],
  [
    ['销售区域：', 'sale_area'],
    ['特批号创建时间：', 'created'],
  ],
];

const LATEST: RecordText<ZudeTpProject>[] = [
  [
    '最新反馈：',
    ({ tp_feedback }) => {
      const [latest] = linesOf(tp_feedback);
      return latest && `${saidBy(latest)} ${latest.feedback ?? ''}`;
    },
  ],
];
const WITH_LATEST = [...LINES, LATEST];

/** Projects that were approved specially, and what managers say of how they go. */
@Component({
  selector: 'page-zude-tpproject-list',
  imports: [FeedbackPanel, ListSearch, PAGE_PARTS, PagedRows, RecordLines],
  providers: [PageActions],
  template: `
    <title-bar title="特批项目({{ area_name }})">
      <ion-toolbar>
        <list-search
          placeholder="项目号/项目名称/客户"
          cancel="clear"
          [(text)]="list.filter"
          (send)="list.reload()"
        />
      </ion-toolbar>
    </title-bar>
    <paged-rows [list]="list" empty="没有符合条件的项目">
      <ng-template let-project>
        <button
          type="button"
          class="list-row"
          [class.waiting-for-it]="!+project.feedbackCount"
          (click)="draft.show(project)"
        >
          <record-lines [lines]="+project.feedbackCount ? WITH_LATEST : LINES" [record]="project" />
        </button>
      </ng-template>
    </paged-rows>
    @let project = draft.row;
    <feedback-panel
      action="删除"
      [title]="project?.project_num ?? ''"
      [entries]="entries"
      [(text)]="draft.text"
      [open]="!!project"
      (openChange)="draft.close()"
      (act)="deleteFeedback($event.id)"
      (send)="addFeedback()"
    />
  `,
  styles: `
    .waiting-for-it {
      --caption: var(--ion-color-danger);
      color: var(--ion-color-danger);
    }
  `,
})
export class ZudeTpprojectListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);

  area_id: Code = '';
  area_name = '';
  tp_yearMM_start = '';
  tp_yearMM_end = '';

  readonly list = new PagedList<ZudeTpProject>(
    10,
    (page, searchKey) => {
      const { area_id, tp_yearMM_start: yearMM_start, tp_yearMM_end: yearMM_end } = this;
      const query = { area_id, yearMM_start, yearMM_end, searchKey, ...page };
      type Reply = PageReply<ZudeTpProject>;
      return this.zude.getCommonUrlInfo<Reply>(API_REPORT_TPPROJECT_LIST, query);
    },
    '',
  );
  readonly draft = new FeedbackDraft<ZudeTpProject>(
    () => this.list.rows,
    ({ n_locationcode_id }) => n_locationcode_id,
    ({ tp_feedback }) => linesOf(tp_feedback)[0]?.feedback,
  );
  readonly changes = new Changes(() => this.draft.unsent);
  readonly LINES = LINES;
  readonly WITH_LATEST = WITH_LATEST;

  ngOnInit() {
    void this.list.reload();
  }

  get entries() {
    return linesOf(this.draft.row?.tp_feedback).map((entry) => ({
      id: String(entry.tp_feedback_id),
      heading: saidBy(entry),
      text: entry.feedback ?? '',
    }));
  }

  async addFeedback() {
    const { text: feedback, row } = this.draft;
    if (!feedback) this.page.toast('请输入反馈信息');
    else if (row && (await this.write(API_SAVE_TPPROJECT, row, { feedback }, feedback))) {
      this.draft.accepted(row, feedback);
    }
  }

  async deleteFeedback(id: string) {
    const { row } = this.draft;
    const entry = linesOf(row?.tp_feedback).find(({ tp_feedback_id }) => same(tp_feedback_id, id));
    if (!row || !entry) return;
    await this.write(API_DELETE_TPPROJECT, row, { tp_feedback_id: entry.tp_feedback_id });
  }

  /** The reply belongs to the project for which it was asked, whatever the panel shows by then. */
  private async write(path: string, row: ZudeTpProject, change: object, written = '') {
    const { n_locationcode_id } = row;
    const reply = await this.page.send(
      () => this.zude.postCommonUrlInfo<Written>(path, { n_locationcode_id, ...change }),
      {
        refused: ({ error }) => error || '操作失败',
        creates: written && `feedback ${n_locationcode_id} ${written}`,
        as: 'toast',
      },
    );
    if (reply) {
      const held = this.draft.held(row);
      const tp_feedback = linesOf(reply.tpFeedbackList);
      const feedbackCount = tp_feedback.length;
      this.list.change((project) => project === held, { tp_feedback, feedbackCount });
    } else void this.list.renew();
    return !!reply;
  }
}
