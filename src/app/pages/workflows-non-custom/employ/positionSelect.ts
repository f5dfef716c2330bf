import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PageReply } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';

export interface Position {
  h_position_id: number;
  name: string;
}

/** Chooses what somebody is hired as. */
@Component({
  selector: 'page-position-select',
  imports: [NameList],
  template: `<name-list title="岗位" [list]="positions" />`,
})
export class positionSelectPage {
  private readonly erp = inject(WorkflowProvider);

  readonly positions = new PagedList<Position>(
    25,
    ({ count, posStart }, title) =>
      this.erp.getCommonUrlInfo<PageReply<Position>>('/api/v1/workflow/employee/positionInfo', {
        title,
        count,
        posStart,
      }),
    '',
  );
}
