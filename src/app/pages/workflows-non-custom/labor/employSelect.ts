import { Component, inject } from '@angular/core';
import { PagedList, pageOf } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { PageQuery, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

/** An employee with everything that the ERP hands over. */
export interface Employee {
  h_people_id: number;
  name: string;
  employeeno?: string;
  workAddress?: string;
  positionname?: string;
  h_position_id?: number;
  departmentname?: string;
  divisionname?: string;
  companyname?: string;
  joindate?: string;
  [member: string]: unknown;
}

/** What the page closes with. */
export type ChosenEmployee = { operation: 'cancel' } | { operation: 'select'; data: Employee };

/** Chooses who leaves, or who takes over. */
@Component({
  selector: 'page-employ-select',
  imports: [PickList],
  template: `
    <pick-list
      title="员工信息"
      placeholder="姓名"
      [emptyTap]="list.rows.length || !list.asked ? 'leaves' : 'hidden'"
      [list]="list"
      (confirm)="page.close({ operation: 'select', data: $event })"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <strong>{{ row.name }}</strong> {{ row.positionname }}
        <small>{{ row.companyname }}</small>
        <small>{{ row.divisionname }} {{ row.departmentname }}</small>
      </ng-template>
    </pick-list>
  `,
})
export class employSelectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenEmployee>>(ModalPage);

  readonly list: PagedList<Employee> = new PagedList<Employee>(
    25,
    (page, name) => this.employees(page, name),
    '',
  );

  /** It opens with as many as the server likes to give; the others follow them. */
  private async employees(page: PageQuery, name: string) {
    if (name || this.list.touched) {
      return pageOf(await this.erp.getLaborEmployInfo<Employee>(name, page), page);
    }
    const rows = rowsIn(await this.erp.getLaborEmployInfo<Employee>(name));
    return { rows, totalCount: rows.length + 1 };
  }
}
