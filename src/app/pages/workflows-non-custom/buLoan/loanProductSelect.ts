import { Component, inject } from '@angular/core';
import { PagedList } from '../../../lists/paged-list';
import { PickList } from '../../../lists/pick-list';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { Code } from '../../../models/codes';
import { PageReply, ServerReply } from '../../../models/server-reply';
import { ModalPage } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

interface LoanProductRow {
  m_product_id: Code;
  name: string;
  makename: string;
  sku: string;
  m_product_category_name: string;
  m_product_subcategory_name: string;
  description: string;
}

const LINES: RecordText<LoanProductRow>[][] = [
  [['产品名：', 'name']],
  [
    ['品牌：', 'makename'],
    ['识别码：', 'sku'],
  ],
  [
    ['大类：', 'm_product_category_name'],
    ['小类：', 'm_product_subcategory_name'],
  ],
  [['描述：', 'description']],
];

/** What the page closes with, once the server has the new line. */
export type AddedProduct = { operation: 'cancel' } | { operation: 'select'; product_id: string };

/** Adds a product to what is borrowed. */
@Component({
  selector: 'page-loan-product-select',
  imports: [PickList, RecordLines],
  providers: [PageActions],
  template: `
    <pick-list
      title="产品"
      placeholder="产品名或描述"
      cancel="clear"
      keep
      emptyTap="tells-anyway"
      missing="请先选择一条记录！"
      following="loading..."
      [list]="products"
      (confirm)="selectProduct($event)"
      (leave)="page.close({ operation: 'cancel' })"
    >
      <ng-template let-product><record-lines [lines]="LINES" [record]="product" /></ng-template>
    </pick-list>
  `,
})
export class loanProductSelectPage {
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  readonly page = inject<ModalPage<AddedProduct>>(ModalPage);
  readonly LINES = LINES;

  loan_id: Code = '';
  /** The device that it belongs to, or 0. */
  parent_id: Code = 0;

  readonly products = new PagedList<LoanProductRow>(
    20,
    ({ posStart, count }, name) =>
      this.erp.getCommonUrlInfo<PageReply<LoanProductRow>>(
        '/api/v1/workflow/buloan/queryMProduct',
        {
          name,
          posStart,
          count,
        },
      ),
    '',
  );

  async selectProduct({ m_product_id }: LoanProductRow) {
    const { loan_id, parent_id } = this;
    const product_id = String(m_product_id);
    const added = await this.actions.send(
      () =>
        this.erp.postCommonUrlInfo<ServerReply>('/api/v1/workflow/buloan/save-line', '', {
          loan_id,
          product_id,
          parent_id,
        }),
      { creates: `loan line ${loan_id} ${parent_id} ${product_id}` },
    );
    if (added) await this.page.close({ operation: 'select', product_id });
  }
}
