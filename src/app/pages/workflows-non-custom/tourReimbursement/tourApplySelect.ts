import { Component, inject } from '@angular/core';
import { DatedText } from '../../../components/dated-text';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** An approved trip. */
export interface TravelApplicationRow {
  w_flow_instance_id: Code;
  w_FORM_TRAVEL_ID: Code;
  /** 1: the trip serves a sales opportunity, otherwise a project. */
  type: Code;
  project_ID: Code;
  project_NUM: string;
  project_NAME: string;
  START_DATE: string;
  RETURN_DATE: string;
  transportation: string;
  destination: string;
  reason: string;
}

/** What the page closes with. */
export type ChosenTrip =
  { operation: 'cancel' } | { operation: 'select'; selectTravelInfo: TravelApplicationRow };

/** Chooses the trip whose costs are claimed. */
@Component({
  selector: 'page-tour-apply-select',
  imports: [DatedText, PickList],
  template: `
    <pick-list
      title="差旅申请信息"
      empty="没有已批准的差旅申请"
      [searchable]="false"
      [list]="travelInfo"
      (confirm)="page.close({ operation: 'select', selectTravelInfo: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-trip>
        <strong>{{ trip.project_NAME }}&nbsp; {{ trip.project_NUM }}</strong>
        <small>{{ trip.transportation }}&nbsp; {{ trip.destination }}</small>
        <small><dated-text [text]="[trip.START_DATE, trip.RETURN_DATE].join('~')" /></small>
        <small>{{ trip.reason }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class tourApplySelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenTrip>>(ModalPage);

  readonly travelInfo = new PagedList<TravelApplicationRow>(
    Infinity,
    async () =>
      rowsIn(
        await this.erp.getCommonUrlInfo<TravelApplicationRow[]>(
          '/api/v1/workflow/travel/queryWFormTravelInfo',
        ),
      ),
    '',
  );
}
