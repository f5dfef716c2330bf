/*
 * Lists a project's budget rows through the shared FigureList, with the project code trimmed and
 * the type of cost passed on as chosen.
 */
import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { FigureList, Figures, ProjectFigurePage, textOf } from './figure-list';

/** What a project may cost. */
@Component({
  selector: 'page-project-budget',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class ProjectBudgetPage extends ProjectFigurePage {
  readonly figures: Figures = {
    title: '项目预算信息',
    path: '/api/v1/workflow/deptpay/projectInfo/budget',
    // An empty `type` is asked for as '1'; a numeric 0 stays, because it is the text '0' by then.
    query: (pay_type) => ({ ids: this.codes, pay_type, type: textOf(this.type) || '1' }),
    typed: true,
    lines: [
      [['类型：', 'type', 'bold']],
      [['项目号：', 'project_num']],
      [
        ['支付条件：', 'payterms'],
        ['成本类型：', 'paytype'],
      ],
      [['金额：', 'strMoney']],
      [['备注：', 'context']],
    ],
    // Adds up `money`, while the rows show `strMoney`.
    sums: (rows) => sumsOf([{ label: '金额合计', column: 'money' }], rows),
  };
}
