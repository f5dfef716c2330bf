import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { PageReply } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface Project {
  ID: Code;
  NAME: string;
  PROJECT_NUM: string;
  PROJECT_STATUS: string;
  START_DATE: string;
  END_DATE: string;
}

/** What the page closes with. */
export type ChosenProject = { operation: 'cancel' } | { operation: 'select'; data: Project };

/** Chooses the project that an expected cost is charged to. */
@Component({
  selector: 'page-costtp-project-select',
  imports: [PickList],
  template: `
    <pick-list
      title="项目信息"
      cancel="clear"
      missing="请选择一条记录后操作"
      emptyTap="alerts"
      [list]="list"
      (confirm)="page.close({ operation: 'select', data: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <strong>{{ row.NAME }}</strong>
        <small>({{ row.PROJECT_NUM }})({{ row.PROJECT_STATUS }})</small>
        <small>{{ row.START_DATE }}~{{ row.END_DATE }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class costtpProjectSelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenProject>>(ModalPage);
  h_people_id: Code = '';

  readonly list = new PagedList<Project>(
    20,
    ({ count, posStart }, name) =>
      this.erp.getCommonUrlInfo<PageReply<Project>>('/api/v1/workflow/costTp/queryProjectList', {
        name,
        count,
        posStart,
        userid: this.h_people_id,
      }),
    '',
  );
}
