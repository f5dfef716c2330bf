import { Component, inject } from '@angular/core';
import { FlowNote } from '../../../forms/field-rows';
import { ServerReply } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_MPRODUCT_REPLACE = '/api/v1/mproduct/replaceProduct';

/** Shows what is replaced by what, and has it done. */
@Component({
  selector: 'page-mproduct-replace2',
  imports: [FlowNote, PAGE_PARTS],
  template: `
    <title-bar title="替换产品" />
    <ion-content>
      @for (name of names; track $index) {
        <flow-note [label]="'产品' + ($index + 1)" [value]="name" />
      }
      <flow-note label="替换为产品" [value]="replace_product_name" />
    </ion-content>
    <ion-footer>
      <div class="foot"><ion-button (click)="replaceMP()">提交</ion-button></div>
    </ion-footer>
  `,
  providers: [PageActions],
})
export class MproductReplace2Page {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);

  m_product_ids = '';
  product_names = '';
  replace_product_id: number | string = '';
  replace_product_name = '';

  get names() {
    return this.product_names.split('@@##$$');
  }

  async replaceMP() {
    if (!(await this.actions.confirm('确定替换上述产品?'))) return;
    const { m_product_ids, replace_product_id } = this;
    const query = { m_product_ids, replace_product_id };
    const replaced = await this.actions.send(
      () => this.erp.postCommonUrlInfo<ServerReply>(API_MPRODUCT_REPLACE, '', query),
      { done: '操作成功' },
    );
    if (replaced) await this.actions.leaveTo('BomProductPage');
  }
}
