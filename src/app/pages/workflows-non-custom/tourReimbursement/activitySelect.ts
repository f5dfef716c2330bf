import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import { rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** What somebody did for a customer. */
interface Activity {
  /** The day, with or without a time. */
  rq: string;
  customer: string;
  projectname: string;
  project_opportunity: string;
  /** What it was about. */
  gtnr: string;
  status: string;
}

/** Whose activities are listed, for which project or opportunity, on which days. */
export interface ActivityQuery {
  h_people_id: Code;
  project_ID: Code;
  START_DATE: string;
  RETURN_DATE: string;
  /** 1: a sales opportunity, otherwise a project. */
  type: Code;
}

/** What the page closes with. */
export type ChosenActivity = { operation: 'cancel' } | { operation: 'select'; cost_date: string };

/** Chooses the activity on whose day a cost arose. */
@Component({
  selector: 'page-activity-select',
  imports: [PickList],
  template: `
    <pick-list
      title="活动信息"
      empty="出差期间没有活动记录"
      [searchable]="false"
      missing=""
      [list]="activityInfo"
      (confirm)="page.close({ operation: 'select', cost_date: day($event.rq) })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-activity>
        <strong>{{ activity.rq }}</strong>
        <small>{{ activity.customer }}</small>
        <small>{{ activity.projectname }}&nbsp; {{ activity.project_opportunity }}</small>
        <small>{{ activity.gtnr }}</small>
        <small>{{ activity.status }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class activitySelectPage implements ActivityQuery {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenActivity>>(ModalPage);
  readonly day = shownDate;

  h_people_id: Code = '';
  project_ID: Code = '';
  START_DATE = '';
  RETURN_DATE = '';
  type: Code = '';

  readonly activityInfo = new PagedList<Activity>(
    Infinity,
    async () =>
      rowsIn(
        await this.erp.getCommonUrlInfo<Activity[]>(
          '/api/v1/workflow/travel/queryProjectInfoByDate',
          {
            index: 0,
            h_people_id: this.h_people_id,
            n_project_id: this.project_ID,
            startDate: this.START_DATE,
            returnDate: this.RETURN_DATE,
            type: this.type,
          },
        ),
      ),
    '',
  );
}
