import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageQuery, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

export interface BondOpportunity {
  id: Code;
  /** The customer. */
  name: string;
  c_bpartner_id: Code;
  sales_name: string;
  project_name: string;
  description: string;
  net_contact: Code;
  created: string;
}

export interface BondProject {
  id: Code;
  contractNum: string;
  projectName: string;
  bpartnerName: string;
  cbankeListId: Code;
  bankname: string;
  bankno: string;
}

/** What the page closes with: `type` "0" is an opportunity, "1" a project. */
export type ChosenPurpose =
  | { operation: 'cancel' }
  | { operation: 'select'; type: '0'; data: BondOpportunity }
  | { operation: 'select'; type: '1'; data: BondProject };

type Row = BondOpportunity & BondProject;

const API = '/api/v1/workflow/bidbondpay';

const OPPORTUNITY: RecordText<Row>[][] = [
  [['商机号:', 'id']],
  [['销售人员:', 'sales_name']],
  [['客户:', 'name']],
  [['商机名称:', 'project_name']],
  [['商机描述:', 'description']],
  [['合同金额:', 'net_contact']],
  [['创建日期:', 'created']],
];

const PROJECT: RecordText<Row>[][] = [
  [['项目号:', 'contractNum']],
  [['客户名称:', 'bpartnerName']],
  [['开户行:', 'bankname']],
  [['开户行账号:', 'bankno']],
];

/** Chooses the sales opportunity or the project that a bond is for. */
@Component({
  selector: 'page-query-project',
  imports: [PickList, RecordLines],
  template: `
    @let isProject = tabSelect === '1';
    <pick-list
      emptyTap="leaves"
      title="销售机会/项目信息"
      [tabs]="tabs"
      [tab]="tabSelect"
      [placeholder]="isProject ? '项目号' : '商机名称'"
      [list]="list"
      (tabChange)="switchTab($event)"
      (confirm)="selectProject($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-row>
        <record-lines [lines]="isProject ? PROJECT : OPPORTUNITY" [record]="row" />
      </ng-template>
    </pick-list>
  `,
})
export class queryProjectPage {
  private readonly erp = inject(WorkflowProvider);
  readonly page = inject<ModalPage<ChosenPurpose>>(ModalPage);

  readonly PROJECT = PROJECT;
  readonly OPPORTUNITY = OPPORTUNITY;
  readonly tabs = [
    { value: '0', text: '销售机会信息' },
    { value: '1', text: '项目信息' },
  ];
  tabSelect = '0';
  list = this.listOf('0', '');

  /** The other list is searched for the same text. */
  switchTab(tab: string) {
    this.list = this.listOf(tab, this.list.filter);
    this.tabSelect = tab;
  }

  selectProject(data: Row) {
    const type = this.tabSelect as '0' | '1';
    return this.page.close({ operation: 'select', type, data });
  }

  private listOf(tab: string, text: string) {
    // Projects come as a page, of which the first is all there is.
    const ask = async (_page: PageQuery, name: string) => {
      const [path, query] =
        tab === '0' ? ['index/opportunityInfo'] : ['projectInfo', { count: 25, posStart: 0 }];
      const reply = this.erp.getCommonUrlInfo<Row[]>(`${API}/${path}`, { name, ...query, gtfs: 2 });
      return rowsIn(await reply);
    };
    return new PagedList<Row>(Infinity, ask, text);
  }
}
