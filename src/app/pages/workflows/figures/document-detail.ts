/*
 * Describes one list for the shared FigureList, which reads `figures` from the page, fetches the
 * rows and draws them ten at a time.
 */
import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { FigureList, FigurePage, Figures, textOf } from './figure-list';
import { money } from './settle-detail';

/** What the documents behind a payment list. */
@Component({
  selector: 'page-document-detail',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class DocumentDetailPage extends FigurePage {
  payNo: unknown = '';

  readonly figures: Figures = {
    title: '单证明细',
    path: '/api/v1/workflow/custom/cgdMx',
    // Reads `payNo` when the rows are asked for, not when the page is built; a null or undefined
    // number goes out as an empty text.
    query: () => ({ jsdh: textOf(this.payNo) }),
    lines: [
      [['商品：', 'product', 'bold']],
      [['商品描述：', 'description']],
      [['成色：', 'quantity']],
      [['采购数：', 'qty']],
      [money('单价：', 'price')],
      [money('总价：', 'tprice')],
      [['备注：', 'bz']],
    ],
    sums: (rows) => sumsOf([{ label: '总价合计', column: 'tprice' }], rows),
  };
}
