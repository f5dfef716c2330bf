import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { Code } from '../../../models/codes';
import { PageReply, rowsIn } from '../../../models/server-reply';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { NameList } from './nameList';

/** A company, a division or a department. */
export interface Unit {
  h_ORG_ID: number;
  name: string;
  org_FULL_PATH: string;
  h_RELATION_ID: Code;
}

const TITLES: Record<number, string> = { 1: '所在公司', 3: '所在事业部', 4: '所在部门' };

/** Chooses a place in the organisation, level by level. */
@Component({
  selector: 'page-company-select',
  imports: [NameList],
  template: `<name-list [title]="title" [list]="units" />`,
})
export class companySelectPage {
  private readonly erp = inject(WorkflowProvider);
  /** 1 a company, 3 a division, 4 a department. */
  orgtype = 0;
  selectCompanyId?: Code;
  selectDivisionId?: Code;
  /** Of the unit that was chosen last, whatever its level. */
  orgfullpath?: string;
  h_RELATION_ID?: Code;

  /** Only the first page is shown: a search finds the others. */
  readonly units = new PagedList<Unit>(
    25,
    async ({ count, posStart }, name) => {
      const reply = await this.erp.getCommonUrlInfo<PageReply<Unit>>(this.address, {
        name,
        count,
        posStart,
        ...this.parent,
      });
      return { rows: rowsIn(reply, 'rows') };
    },
    '',
  );

  get title() {
    return TITLES[this.orgtype] ?? '';
  }

  private get address() {
    return `/api/v1/workflow/employee/${this.orgtype === 1 ? 'horginfo' : 'departmentInfo'}`;
  }

  private get parent() {
    const { orgtype, orgfullpath, h_RELATION_ID } = this;
    if (orgtype === 1) return { pid: 0, orgtype, org_relation_id: '', full_path: '' };
    return {
      pid: orgtype === 3 ? this.selectCompanyId : this.selectDivisionId,
      orgtype,
      org_relation_id: h_RELATION_ID,
      full_path: orgfullpath,
    };
  }
}
