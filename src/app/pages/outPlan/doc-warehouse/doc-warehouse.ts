import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { Code } from '../../../models/codes';
import { ServerReply, came } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { Warehouse } from '../pick-lists';

const API_queryWarehouseInfo = '/api/v1/delivery/showwarehouse';
const API_SET_WAREHOUSE4DOC = '/api/v1/delivery/setWareHouse4DOC';

/** Gives a warehouse of one company. With "changeWarehouse" it is the one in charge of a document from now on. */
@Component({
  selector: 'page-doc-warehouse',
  imports: [PickList],
  template: `
    <pick-list
      title="库房列表"
      placeholder="库房名称"
      cancel="keep"
      empty="没有符合条件的库房"
      [list]="warehouses"
      (confirm)="selectWarehouse($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-warehouse>{{ warehouse.name }}</ng-template>
    </pick-list>
  `,
  providers: [PageActions],
})
export class DocWarehousePage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject(ModalPage);

  action = 'select';
  info!: { ad_org_id: Code; n_document_id?: Code };
  /** Also asks for warehouses that nothing is sent from: "&power=0". */
  power = '';

  readonly warehouses = new PagedList(
    100,
    async (_page, name) => {
      const power = Object.fromEntries(new URLSearchParams(this.power));
      const reply = came(
        await this.erp.getCommonUrlInfo<{ mWareHouses?: Warehouse[] }>(API_queryWarehouseInfo, {
          adOrgId: this.info.ad_org_id,
          name,
          ...power,
        }),
      );
      return { ...reply, rows: reply.mWareHouses };
    },
    '',
  );

  async selectWarehouse(selectWarehouseInfo: Warehouse) {
    const { action, info } = this;
    if (action === 'changeWarehouse') {
      if (!(await this.actions.confirm('设置主责库房', '确认设置发货库房?'))) return;
      const query = { id: info.n_document_id, warehouse: selectWarehouseInfo.m_warehouse_id };
      const changed = await this.actions.send(() =>
        this.erp.postCommonUrlInfo<ServerReply>(API_SET_WAREHOUSE4DOC, '', query),
      );
      if (!changed) return;
    }
    await this.page.close({ operation: 'select', selectWarehouseInfo });
  }
}
