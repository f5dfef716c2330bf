import { Component, OnInit, inject } from '@angular/core';
import { Answer } from '../../../lists/answer';
import { decorate } from '../../../lists/tree';
import { TreeDisplayAction } from '../../../lists/tree-display';
import { Code, nameOf } from '../../../models/codes';
import { ValueName } from '../../../models/products/product';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { DispatchPage } from '../dispatch-header';
import { LineTree } from '../line-tree';
import { Offer, inoutlistbyproduct } from '../stock-items';

const API_inoutlistbyproduct = '/api/v1/delivery/inoutlistbyproduct';

interface Offers extends ServerReply {
  inventories?: Offer[];
  ASSETTYPE?: ValueName[];
  DEVSTATUS?: ValueName[];
}

/** The items of the stock that can serve a document line: one of them joins the dispatch order. */
@Component({
  selector: 'page-doc-dispatch3',
  imports: [LineTree, PAGE_PARTS],
  template: `
    <title-bar title="库存对应设备">
      <leave-arrow slot="start" (leave)="dismiss('select')" />
    </title-bar>
    <ion-content>
      <line-tree
        empty="主责库房中没有可用的备件"
        [lines]="offers"
        [layout]="layout"
        (treeOut)="add($event)"
      />
    </ion-content>
  `,
  providers: [PageActions],
})
export class DocDispatch3Page extends DispatchPage implements OnInit {
  private readonly page = inject(ModalPage);

  n_document_line_id: Code = '';

  readonly layout = inoutlistbyproduct;
  readonly offers = new Answer(async () => {
    const reply = await this.erp.getCommonUrlInfo<Offers | null>(API_inoutlistbyproduct, {
      act: 1,
      doctype: this.type,
      product: this.n_document_line_id,
      warehouse2: this.warehouseid,
      adOrgId: this.ad_org_id,
    });
    const { ASSETTYPE, DEVSTATUS } = reply ?? {};
    return decorate(rowsIn(reply, 'inventories'), inoutlistbyproduct, (item) => ({
      asset_type_name: nameOf(item.asset_type, ASSETTYPE, 'value', 'name'),
      dev_status: nameOf(item.testresult, DEVSTATUS, 'value', 'name'),
      oper: 'add',
    }));
  });

  ngOnInit() {
    void this.offers.ask();
  }

  /** Not while an order is being created: it would be lost. */
  async dismiss(operation: 'select' | 'back') {
    if (!this.actions.busy) await this.page.close({ operation, ...this.order });
  }

  async add({ group: { no = '', dwb: rate = '' } }: TreeDisplayAction<Offer>) {
    const question = this.n_outplan_id
      ? '是否确认添加所选择备件到当前调度单?'
      : '是否确认创建调度单并添加库存备件?';
    if (!(await this.actions.confirm(question))) return;
    if (!this.n_outplan_id && !(await this.saveHeader())) return;
    const line = { type: 1, docline_id: this.n_document_line_id, qty: 1, no, rate } as const;
    if (await this.saveLine(line)) await this.dismiss('back');
    else void this.offers.ask();
  }
}
