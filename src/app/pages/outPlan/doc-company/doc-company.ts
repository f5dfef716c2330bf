import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { ServerReply, came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { Company } from '../pick-lists';

const API_queryCompanyInfo = '/api/v1/delivery/showorg';
const API_setCompany = '/api/v1/delivery/changeorg';

/** Hands a repair over to another company, and gives that one. */
@Component({
  selector: 'page-doc-company',
  imports: [PickList],
  template: `
    <pick-list
      title="公司列表"
      empty="没有公司"
      [searchable]="false"
      [list]="companies"
      (confirm)="selectCompany($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-company>{{ company.name }}</ng-template>
    </pick-list>
  `,
  providers: [PageActions],
})
export class DocCompanyPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject(ModalPage);

  /** The document's id. */
  docid: Code = '';

  readonly companies = new PagedList(
    100,
    async () => {
      const reply = came(
        await this.erp.getCommonUrlInfo<{ adOrgs?: Company[] }>(API_queryCompanyInfo),
      );
      return { ...reply, rows: reply.adOrgs };
    },
    '',
  );

  async selectCompany(selectCompanyInfo: Company) {
    if (!(await this.actions.confirm('确认变更公司?'))) return;
    const query = { doc_id: this.docid, org_id: selectCompanyInfo.ad_org_id };
    const changed = await this.actions.send(() =>
      this.erp.postCommonUrlInfo<ServerReply>(API_setCompany, '', query),
    );
    if (changed) await this.page.close({ operation: 'select', selectCompanyInfo });
  }
}
