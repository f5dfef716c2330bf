/*
 * Lists settlement rows through the shared FigureList and exports `money`, with which the page of
 * document details shows its prices too. The page holds the number to ask for and the description
 * of the list; fetching and paging go on in FigureList.
 */
import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { RecordText } from '../../../lists/record-lines';
import { moneyText } from '../../../pipes/money';
import { Figure, FigureList, FigurePage, Figures, textOf } from './figure-list';

/**
 * Pairs a caption with a function in place of a member's name, so the text is made from the row at
 * hand when it is shown.
 */
export const money = (caption: string, member: string): RecordText<Figure> => [
  caption,
  (row) => moneyText(row[member], '¥'),
];

/** What a supplier has settled with the company. */
@Component({
  selector: 'page-settle-detail',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class SettleDetailPage extends FigurePage {
  payNo: unknown = '';

  readonly figures: Figures = {
    title: '结算信息',
    path: '/api/v1/workflow/custom/jsmxInfo',
    query: () => ({ jsdh: textOf(this.payNo) }),
    lines: [
      [['结算单号：', 'n_jsdh', 'bold']],
      [['出入库明细ID：', 'n_inoutline_id']],
      [['单证ID：', 'n_document_id']],
      [['单证号：', 'po_name']],
      [money('当前价：', 'curcost')],
      [money('采购价：', 'cost')],
      [money('结算价：', 'settleprice')],
      [money('未税价：', 'notaxmoney')],
      [['创建日期：', 'created']],
      [['修改日期：', 'updated']],
      [['产品：', 'product']],
      [['产品描述：', 'description']],
      [['资产编号：', 'no']],
      [['成色：', 'quantity']],
      [['采购数：', 'qty']],
      [['库房：', 'warehouse']],
      [['库位：', 'locator']],
      [['备注：', 'bz']],
      [['pid：', 'pid']],
    ],
    // The totals take the raw members of the rows, not the texts that `money` makes of them.
    sums: (rows) =>
      sumsOf(
        [
          { label: '当前价合计', column: 'curcost' },
          { label: '采购价合计', column: 'cost' },
          { label: '结算价合计', column: 'settleprice' },
          { label: '未税价合计', column: 'notaxmoney' },
        ],
        rows,
      ),
  };
}
