import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { AreaReport, DeliveryFigures } from '../../../models/service/summary';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { ZudeProvider } from '../../../providers/zude/zude-provider';
import { DeliveryTable } from '../delivery-table';

const API_DEPT_DELIVER_AREA_SEARCH = '/api/v1/ticket/departDeliverAreaList';

/** The customers and projects under warranty in each area. */
@Component({
  selector: 'page-zude-area-deptDeliver',
  imports: [AnswerState, DeliveryTable, PAGE_PARTS],
  template: `
    <title-bar title="事业部交付信息区域汇总({{ yearMM }})" />
    <ion-content>
      <answer-state [of]="report" />
      <delivery-table head="区域" [rows]="report.value?.list">
        <ng-template let-row>{{ row.area }}</ng-template>
      </delivery-table>
    </ion-content>
  `,
})
export class ZudeAreaDeptDeliverPage implements OnInit {
  private readonly zude = inject(ZudeProvider);

  /** A year or one of its months. */
  yearMM = '';

  readonly report = new Answer(() => {
    type Reply = AreaReport<DeliveryFigures & { area: string }>;
    const query = { yearMM: this.yearMM };
    return this.zude.getCommonUrlInfo<Reply>(API_DEPT_DELIVER_AREA_SEARCH, query);
  });

  ngOnInit() {
    void this.report.ask();
  }
}
