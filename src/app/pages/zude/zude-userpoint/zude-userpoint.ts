import { Component, OnInit, inject } from '@angular/core';
import { SumFooter } from '../../../forms/sum-footer';
import { Answer } from '../../../lists/answer';
import { ListSearch } from '../../../lists/list-search';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { Code, same } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import {
  EngineerRow,
  PointFigures,
  PointsRow,
  ZudeEngineerSummary,
} from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { EngineerGrid } from '../engineer-grid';
import { FigureRows } from '../figure-rows';
import { pointFigures } from '../point-figures';
import { areaText, periodText } from '../title-texts';

const API_USERPOINT_PROJECT_REPORT = '/api/v1/ticket/userpointByProject';
const API_USERPOINT_REPORT = '/api/v1/ticket/userpointByEnginner';

type ProjectPoints = PointFigures & { id: Code; name: string };
type EngineerPoints = EngineerRow & Pick<PointFigures, 'point_count'>;

/** The points of an area, by project or by engineer. */
@Component({
  selector: 'page-zude-userpoint',
  imports: [EngineerGrid, FigureRows, ListSearch, PAGE_PARTS, PagedRows, SumFooter],
  template: `
    <title-bar [title]="title">
      @if (byProject) {
        <ion-toolbar>
          <list-search
            placeholder="项目号"
            cancel="clear"
            [(text)]="projects.filter"
            (send)="projects.reload()"
          />
        </ion-toolbar>
      }
    </title-bar>
    @if (byProject) {
      <paged-rows [list]="projects" empty="没有符合条件的项目">
        <ng-template let-project>
          <button
            type="button"
            class="list-row"
            (click)="userpointDetail(project.id, project.name)"
          >
            <strong>{{ project.name }}</strong>
            <figure-rows [rows]="figuresOf(project)" />
          </button>
        </ng-template>
      </paged-rows>
    } @else {
      <engineer-grid
        [report]="report"
        (choose)="userpointDetail($event.engineer_id, $event.engineer_name)"
      >
        <ng-template let-row>{{ row.engineer_name }}<br />({{ row.point_count }})</ng-template>
      </engineer-grid>
    }
    <ion-footer><sum-footer [sums]="sums" /></ion-footer>
  `,
})
export class ZudeUserpointPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly stack = inject(PageStack);

  area_id: Code = '';
  area_name = '';
  areaIds = '';
  point_yearMM_start = '';
  point_yearMM_end = '';
  /** "0": by project, "1": by engineer. */
  pointType: Code = '';
  /** The area's own figures. */
  item?: PointsRow;

  readonly projects = new PagedList<ProjectPoints>(
    100,
    (page, searchKey) => {
      const query = { ...this.query, searchKey, ...page };
      type Reply = PageReply<ProjectPoints>;
      return this.zude.getCommonUrlInfo<Reply>(API_USERPOINT_PROJECT_REPORT, query);
    },
    '',
  );

  readonly report = new Answer(() => {
    type Reply = ZudeEngineerSummary<EngineerPoints>;
    return this.zude.getCommonUrlInfo<Reply>(API_USERPOINT_REPORT, this.query);
  });

  ngOnInit() {
    if (this.byProject) void this.projects.reload();
    else void this.report.ask();
  }

  get byProject() {
    return same(this.pointType, 0);
  }

  get title() {
    const area = areaText(this.area_id, this.area_name);
    return `用户积分${area}${periodText(this.point_yearMM_start, this.point_yearMM_end)}`;
  }

  get sums() {
    const figures = pointFigures(this.item ?? {}, [], { point_other: '其他' });
    const sums = figures.map(([label, figure]) => ({ label, value: String(figure ?? '') }));
    return this.byProject ? sums : sums.slice(0, 1);
  }

  figuresOf(project: ProjectPoints) {
    const lines = ['point_ma', 'point_ps', 'point_ms', 'point_l15', 'point_other'] as const;
    return pointFigures(project, [...lines]);
  }

  userpointDetail(id: Code, name: string) {
    const { point_yearMM_start, point_yearMM_end, pointType } = this;
    const inputs = { point_yearMM_start, point_yearMM_end, name, id, pointType };
    void this.stack.push('ZudeUserpointListPage', inputs);
  }

  private get query() {
    return {
      area_id: this.area_id,
      areaIds: this.areaIds,
      yearMM_start: this.point_yearMM_start,
      yearMM_end: this.point_yearMM_end,
    };
  }
}
