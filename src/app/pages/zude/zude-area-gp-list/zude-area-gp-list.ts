import { Component, OnInit, inject } from '@angular/core';
import { FlowDate, FlowText } from '../../../forms/field-rows';
import { FlowChoice } from '../../../forms/flow-choice';
import { SumFooter } from '../../../forms/sum-footer';
import { FilterButton } from '../../../lists/filter-button';
import { FilterMenu } from '../../../lists/filter-menu';
import { ListSearch } from '../../../lists/list-search';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { PageReply } from '../../../models/server-reply';
import { GpProjectRow } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { moneyText } from '../../../pipes/money';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { MONTH_OPTIONS, thisMonth, thisYear } from '../months';

const API_AREA_GP_DETAIL = '/api/v1/gp/areagpDe';

const SUMS = { totalGp: 'GP', totalNsr: 'NSR', totalCost: '成本' };
const COSTS = {
  totalYxcost: '一线人力成本',
  totalExcost: '二线人力成本',
  totalShareCost: '后台人力成本',
  totalAreaCost: '大区管理成本',
  totalKfmcost: '库房管理成本',
  totalTrAndSummary: '报销费用',
  totalSharemoney: '后台费用',
  totalBjcost: '备件消耗',
  totalSharebjzj: '备件折旧',
  totalSharebsby: '后台报损报溢',
  totalkfcost: '库房费用',
};

type Totals = Partial<Record<keyof typeof SUMS | keyof typeof COSTS, number>>;

/** Two lines have always had the wide sign. */
const signOf = (member: string) =>
  ['totalAreaCost', 'totalKfmcost'].includes(member) ? '￥' : '¥';

const LINES: RecordText<GpProjectRow>[][] = [
  [['项目号', ({ PROJECTNUM, AREA }) => `${PROJECTNUM ?? ''}(${AREA ?? ''})`, 'red']],
  [['项目名称:', 'PROJECTNAME']],
  [['客户名称:', 'CUSTOMERNAME']],
  [
    ['NSR:', ({ NSR }) => moneyText(NSR, '¥')],
    ['GP:', ({ GP }) => moneyText(GP, '¥')],
    ['成本:', ({ COST }) => moneyText(COST, '¥')],
  ],
];

const sinceJanuary = () => ({
  gp_year: thisYear(),
  gp_month_start: '01',
  gp_month_end: thisMonth().slice(5),
});

/** What the projects of an area earn. */
@Component({
  selector: 'page-zude-area-gp-list',
  imports: [
    FilterButton,
    FilterMenu,
    FlowChoice,
    FlowDate,
    FlowText,
    ListSearch,
    PAGE_PARTS,
    PagedRows,
    RecordLines,
    SumFooter,
  ],
  template: `
    @let filter = list.filter;
    <title-bar title="区域GP{{ area_name && '(' + area_name + ')' }}">
      <filter-button slot="end" [on]="filtered" (click)="filtering = true" />
      <ion-toolbar>
        <list-search
          placeholder="项目号"
          cancel="clear"
          [(text)]="filter.gp_pnum"
          (send)="list.reload()"
        />
      </ion-toolbar>
    </title-bar>
    <paged-rows [list]="list" empty="没有符合条件的项目">
      <ng-template let-project>
        <button type="button" class="list-row" (click)="areaGpDetail(project)">
          <record-lines [lines]="LINES" [record]="project" />
        </button>
      </ng-template>
    </paged-rows>
    <ion-footer>
      <sum-footer [sums]="sumsOf(SUMS)" />
      @if (showCosts) {
        <sum-footer class="each" [sums]="sumsOf(COSTS)" />
      }
      <button type="button" class="costs" (click)="showCosts = !showCosts">
        {{ showCosts ? '隐藏成本明细' : '显示成本明细' }}
      </button>
    </ion-footer>
    <filter-menu [(open)]="filtering" (apply)="list.reload()" (clear)="reset()">
      <flow-date label="年份" kind="year" [(value)]="filter.gp_year" />
      <flow-choice label="开始月份" [options]="MONTHS" [(value)]="filter.gp_month_start" />
      <flow-choice label="结束月份" [options]="MONTHS" [(value)]="filter.gp_month_end" />
      <flow-text label="项目号" [(value)]="filter.gp_pnum" />
      <flow-choice label="排序" [options]="KEYS" [(value)]="filter.orderBy" />
      <flow-choice label="顺序" [options]="ORDERS" [(value)]="filter.des" />
    </filter-menu>
  `,
  styles: `
    .costs {
      width: 100%;
      min-height: 44px;
      padding: 0 0 var(--ion-safe-area-bottom, 0px);
      border: 0;
      background: var(--ion-background-color);
      font: inherit;
      font-size: 14px;
      color: var(--ion-color-primary);
    }

    /* The button below them has the room at the lower edge. */
    sum-footer {
      --ion-safe-area-bottom: 0px;
    }

    .each {
      --sum-gap: 2px;

      max-height: 50vh;
      overflow-y: auto;
      font-size: 14px;
    }
  `,
})
export class ZudeAreaGpListPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);

  gp_year = '';
  gp_month_start = '';
  gp_month_end = '';
  gp_pnum = '';
  gp_serviceType: string[] | '' = '';
  /** Of all areas: empty. */
  area_name = '';
  areaIds = '';
  filtering = false;
  showCosts = false;

  readonly list = new PagedList(
    10,
    (page, filter) => {
      const { gp_year, gp_month_start, gp_month_end, gp_pnum, orderBy, des } = filter;
      const query = {
        start: `${gp_year}-${gp_month_start}`,
        end: `${gp_year}-${gp_month_end}`,
        pum: gp_pnum,
        serviceType: [this.gp_serviceType].flat().join(','),
        area: this.area_name,
        orderby: orderBy,
        des,
        areaIds: this.areaIds,
        ...page,
      };
      type Reply = PageReply<GpProjectRow> & Totals;
      return this.erp.getReportInfo<Reply>(API_AREA_GP_DETAIL, query);
    },
    { ...sinceJanuary(), gp_pnum: '', orderBy: 'gp', des: 'desc' },
  );

  readonly SUMS = SUMS;
  readonly COSTS = COSTS;
  readonly LINES = LINES;
  readonly MONTHS = MONTH_OPTIONS;
  readonly KEYS = [
    { value: 'projectnum', text: '项目号' },
    { value: 'gp', text: 'GP' },
    { value: 'nsr', text: 'NSR' },
    { value: 'cost', text: '成本' },
    { value: 'customername', text: '客户名称' },
  ];
  readonly ORDERS = [
    { value: 'desc', text: '降序' },
    { value: 'asc', text: '升序' },
  ];

  ngOnInit() {
    const { gp_year, gp_month_start, gp_month_end, gp_pnum } = this;
    Object.assign(this.list.filter, { gp_year, gp_month_start, gp_month_end, gp_pnum });
    void this.list.reload();
  }

  sumsOf(shown: Partial<Record<keyof Totals, string>>) {
    const totals = (this.list.reply ?? {}) as Totals;
    return Object.entries(shown).map(([member, label]) => ({
      label,
      value: moneyText(totals[member as keyof Totals], signOf(member)),
    }));
  }

  get filtered() {
    const { list, gp_year, gp_month_start, gp_month_end } = this;
    const opened = { gp_year, gp_month_start, gp_month_end };
    return list.askedOtherThan(sinceJanuary()) && list.askedOtherThan(opened);
  }

  /** The order stays. */
  reset() {
    Object.assign(this.list.filter, sinceJanuary(), { gp_pnum: '' });
  }

  areaGpDetail(info: GpProjectRow) {
    void this.stack.push('ZudeAreaGpDetailPage', { info });
  }
}
