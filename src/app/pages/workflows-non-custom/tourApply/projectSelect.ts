import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { PageQuery, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface Project {
  id: number | string;
  project_num: string;
  name: string;
  bpartner_name: string;
}

interface Opportunity {
  /** Its number, too. */
  id: number | string;
  project_name: string;
  description: string;
  /** The customer's. */
  name: string;
  sales_name: string;
}

type PurposeType = '0' | '1';

/** The project or the sales opportunity that a trip serves. */
export interface TripPurpose {
  project_NUM: string;
  project_NAME: string;
  project_ID: number | string;
  /** "0" a project, "1" a sales opportunity. */
  type: PurposeType;
}

/** What the page closes with. */
export type ChosenPurpose = { operation: 'cancel' } | ({ operation: 'select' } & TripPurpose);

interface Row extends TripPurpose {
  details: string[];
}

/** Chooses what a business trip is for. */
@Component({
  selector: 'page-project-select',
  imports: [PickList],
  templateUrl: './projectSelect.html',
})
export class projectSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly page = inject<ModalPage<ChosenPurpose>>(ModalPage);

  readonly tabs: { value: PurposeType; text: string }[] = [
    { value: '0', text: '项目信息' },
    { value: '1', text: '销售机会信息' },
  ];
  tabSelect: PurposeType = '0';
  list = this.freshList();

  get placeholder() {
    return this.tabSelect === '0' ? '项目号' : '商机名称';
  }

  /** Every tab starts anew, without the search text of the other one. */
  switchTab(tab: string) {
    this.tabSelect = tab as PurposeType;
    this.list = this.freshList();
  }

  selectProject({ details: _details, ...purpose }: Row) {
    return this.page.close({ operation: 'select', ...purpose });
  }

  cancel() {
    return this.page.close({ operation: 'cancel' });
  }

  /** The server answers with the whole list at once. */
  private freshList() {
    const type = this.tabSelect;
    const ask = (_page: PageQuery, search: string) =>
      type === '0' ? this.projects(search) : this.opportunities(search);
    return new PagedList<Row>(Infinity, ask, '');
  }

  private async projects(search: string) {
    const rows = await this.erp.getTourProjectInfo<Project>(search);
    return rowsIn(rows).map(({ id, project_num, name, bpartner_name }): Row => {
      const details = [`项目号:${project_num}`, `客户名称:${bpartner_name}`];
      return { project_NUM: project_num, project_NAME: name, project_ID: id, type: '0', details };
    });
  }

  private async opportunities(search: string) {
    const rows = await this.erp.getTourOpportunityInfo<Opportunity>(search);
    return rowsIn(rows).map(({ id, project_name, description, name, sales_name }): Row => {
      const details = [
        `商机号:${id}`,
        `商机描述:${description}`,
        `客户:${name}`,
        `销售人员:${sales_name}`,
      ];
      const num = String(id);
      return { project_NUM: num, project_NAME: project_name, project_ID: id, type: '1', details };
    });
  }
}
