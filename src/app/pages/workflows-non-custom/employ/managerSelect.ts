import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { Code } from '../../../models/codes';
import { rowsIn } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';

export interface Manager {
  manager_id: number;
  name: string;
  h_people_relation_id: Code;
}

/** Chooses whom somebody reports to, among those who lead a unit or stand above it. */
@Component({
  selector: 'page-manager-select',
  imports: [NameList],
  template: `<name-list title="上级经理" [list]="managers" />`,
})
export class managerSelectPage {
  private readonly erp = inject(WorkflowProvider);
  h_org_relation_id?: Code;
  flag = '';

  /** They all come at once. */
  readonly managers = new PagedList<Manager>(
    25,
    async ({ count, posStart }, name) => {
      const { h_org_relation_id, flag } = this;
      const rows = await this.erp.getCommonUrlInfo<Manager[]>(
        '/api/v1/workflow/employee/managerInfo',
        { name, count, posStart, h_org_relation_id, flag },
      );
      return { rows: rowsIn(rows) };
    },
    '',
  );
}
