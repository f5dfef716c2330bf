/*
 * Lists a project's expected and received payments through the shared FigureList. Below the rows
 * stand three totals and the share that has arrived, taken over the whole answer and not just the
 * rows drawn so far.
 */
import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { exactSum } from '../../../models/amounts';
import { Figure, FigureList, Figures, ProjectFigurePage, textOf } from './figure-list';

/** What has arrived of all that was due: 33.33%. Over nothing due there is no share. */
export function receivedShare(rows: Figure[]) {
  const due = exactSum(rows, 'pay_money');
  // Scaling by 10000 before rounding and dividing by 100 after keeps two decimals: 1 of 8 is
  // 0.125, then 1250, then 12.5%. A total of 0 due gives an empty text and avoids the division.
  return due ? `${Math.round((exactSum(rows, 'hk_money') / due) * 10000) / 100}%` : '';
}

/** What the customer is to pay, and has paid. */
@Component({
  selector: 'page-project-receive',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class ProjectReceivePage extends ProjectFigurePage {
  readonly figures: Figures = {
    title: '项目回款信息',
    path: '/api/v1/workflow/deptpay/projectInfo/recevable',
    query: () => {
      const type = textOf(this.type);
      return { num: this.codes, ...(type && { type }) };
    },
    lines: [
      [['预计收款时间：', 'pay_time', 'bold']],
      [['收款金额：', 'payMoney']],
      [['开票金额：', 'kpMoney']],
      [['回款金额：', 'hkMoney']],
      [['项目回款比例：', 'percent']],
      [['备注：', 'remake']],
    ],
    // The share comes from the two totals, not from the rows' own `percent`.
    sums: (rows) => [
      ...sumsOf(
        [
          { label: '收款金额合计', column: 'pay_money' },
          { label: '开票金额合计', column: 'kp_money' },
          { label: '回款金额合计', column: 'hk_money' },
        ],
        rows,
      ),
      { label: '回款比例', value: receivedShare(rows) },
    ],
  };
}
