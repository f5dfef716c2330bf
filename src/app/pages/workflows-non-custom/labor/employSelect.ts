import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList, pageOf } from '../../../lists/pick-list';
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
      key="h_people_id"
      placeholder="姓名"
      [list]="list"
      (confirm)="selectEmploy($event)"
      (leave)="dismiss()"
    >
      <ng-template let-row>
        <strong>{{ row.name }}</strong> {{ row.positionname }}
        <small>{{ row.companyname }}</small>
        <small>{{ row.divisionname }} {{ row.departmentname }}</small>
      </ng-template>
    </pick-list>
  `,
  styles: `
    small {
      display: block;
      margin-top: 2px;
      color: var(--quiet-text);
    }
  `,
})
export class employSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly page = inject<ModalPage<ChosenEmployee>>(ModalPage);

  readonly list = new PagedList<Employee>(
    25,
    async (query, name) => pageOf(await this.erp.getLaborEmployInfo<Employee>(name, query), query),
    '',
  );

  selectEmploy(employee?: Employee) {
    return employee ? this.page.close({ operation: 'select', data: employee }) : this.dismiss();
  }

  dismiss() {
    return this.page.close({ operation: 'cancel' });
  }
}
