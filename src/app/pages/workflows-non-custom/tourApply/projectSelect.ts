import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageQuery, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface Project {
  id: Code;
  project_num: string;
  name: string;
  bpartner_name: string;
}

interface Opportunity {
  /** Its number, too. */
  id: Code;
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
  project_ID: Code;
  /** "0" a project, "1" a sales opportunity. */
  type: PurposeType;
}

/** What the page closes with. */
export type ChosenPurpose = { operation: 'cancel' } | ({ operation: 'select' } & TripPurpose);

type Row = Project & Opportunity;

const PROJECT: RecordText<Row>[][] = [
  [['项目号:', 'project_num']],
  [['项目名称:', 'name']],
  [['客户名称:', 'bpartner_name']],
];

const OPPORTUNITY: RecordText<Row>[][] = [
  [['商机号:', 'id']],
  [['商机名称:', 'project_name']],
  [['商机描述:', 'description']],
  [['客户:', 'name']],
  [['销售人员:', 'sales_name']],
];

/** Chooses what a business trip is for. */
@Component({
  selector: 'page-project-select',
  imports: [PickList, RecordLines],
  templateUrl: './projectSelect.html',
})
export class projectSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly page = inject<ModalPage<ChosenPurpose>>(ModalPage);

  readonly PROJECT = PROJECT;
  readonly OPPORTUNITY = OPPORTUNITY;
  readonly tabs: { value: PurposeType; text: string }[] = [
    { value: '0', text: '项目信息' },
    { value: '1', text: '销售机会信息' },
  ];
  tabSelect: PurposeType = '0';
  list = this.freshList();

  get isProject() {
    return this.tabSelect === '0';
  }

  /** Every tab starts anew, without the search text of the other one. */
  switchTab(tab: string) {
    this.tabSelect = tab as PurposeType;
    this.list = this.freshList();
  }

  /** Without a row, the trip serves nothing that is named yet. */
  selectProject(row?: Row) {
    const [num, name] = this.isProject
      ? [row?.project_num, row?.name]
      : [row?.id, row?.project_name];
    return this.page.close({
      operation: 'select',
      project_NUM: String(num ?? ''),
      project_NAME: name ?? '',
      project_ID: row?.id ?? '',
      type: this.tabSelect,
    });
  }

  leave(confirmed: boolean) {
    return confirmed ? this.selectProject() : this.page.close({ operation: 'cancel' });
  }

  /** The server answers with the whole list at once. */
  private freshList() {
    const { isProject } = this;
    const ask = async (_page: PageQuery, search: string) =>
      rowsIn(
        await (isProject
          ? this.erp.getTourProjectInfo<Row>(search)
          : this.erp.getTourOpportunityInfo<Row>(search)),
      );
    return new PagedList<Row>(Infinity, ask, '');
  }
}
