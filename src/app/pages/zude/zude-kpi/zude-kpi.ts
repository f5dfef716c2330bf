import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { Code, same } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply } from '../../../models/server-reply';
import { Kpis } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { inBrackets } from '../title-texts';

const API_REPORT_KPI_AREA_SEARCH = '/api/v1/ticket/KpiAreaSearch';
const API_REPORT_KPI_SEARCH = '/api/v1/ticket/KpiSearch';

const MEASURES: { tab: string; title: string; member: keyof Kpis; unit: string }[] = [
  { tab: '1', title: '(故障平均处理时长)', member: 'count', unit: '天' },
  { tab: '2', title: '(VIP客户故障平均处理时长)', member: 'count2', unit: '天' },
  { tab: '3', title: '(故障3天完成率)', member: 'count3', unit: '%' },
  { tab: '4', title: '(故障报修超时比例)', member: 'count4', unit: '%' },
];

interface Reply extends ServerReply {
  /** A part of the year each, by its name. */
  kpiReport?: (Kpis & { year: Code })[];
}

/** One measure of how fast faults are mended, month by month. */
@Component({
  selector: 'page-zude-kpi',
  imports: [AnswerState, PAGE_PARTS],
  template: `
    <title-bar [title]="title" />
    <ion-content>
      <answer-state [of]="report" />
      <ion-list>
        @for (slice of linesOf(report.value?.kpiReport); track $index) {
          <ion-item>
            <ion-label>{{ slice.year }}</ion-label>
            <span slot="end">
              @if (measure; as shown) {
                {{ slice[shown.member] }}{{ shown.unit }}
              }
            </span>
          </ion-item>
        } @empty {
          @if (report.value) {
            <p class="list-end">没有数据</p>
          }
        }
      </ion-list>
    </ion-content>
  `,
})
export class ZudeKpiPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  tab: Code = '';
  year = '';
  areaIds = '';
  /** Of all areas: empty, as its name. */
  area_id: Code = '';
  area_name = '';
  readonly linesOf = linesOf;

  readonly report = new Answer(() => {
    const { area_id, areaIds, year, area_name } = this;
    const path = this.ofArea ? API_REPORT_KPI_AREA_SEARCH : API_REPORT_KPI_SEARCH;
    return this.zude.getCommonUrlInfo<Reply>(path, { area_id, areaIds, year, area_name });
  });

  ngOnInit() {
    void this.report.ask();
  }

  get measure() {
    return MEASURES.find(({ tab }) => same(tab, this.tab));
  }

  get title() {
    return `KPI${this.ofArea ? inBrackets(this.area_name) : ''}${this.measure?.title ?? ''}`;
  }

  private get ofArea() {
    return !same(this.area_id, '');
  }
}
