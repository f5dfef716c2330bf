import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { FigureList, Figures, ProjectFigurePage, textOf } from './figure-list';

/** What was bought for a project. */
@Component({
  selector: 'page-contract-info',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class ContractInfoPage extends ProjectFigurePage {
  readonly figures: Figures = {
    title: '采购合同信息',
    path: '/api/v1/workflow/deptpay/index/contractInfo',
    query: (pay_type) => ({ num: this.codes, pay_type, type: textOf(this.type) }),
    typed: true,
    lines: [
      [['', 'project_num', 'bold']],
      [['合同编号：', 'n_contract_num']],
      [['合同金额：', 'strMoney']],
      [['申请日期：', 'payDate']],
      [['其他说明：', 'context']],
      [['流程实例ID：', 'w_flow_instance_id']],
      [['项目号：', 'num']],
    ],
    sums: (rows) => sumsOf([{ label: '金额合计', column: 'money' }], rows),
    opens: ({ w_flow_instance_id: id }) =>
      id
        ? ['projectpurPage', { id, taskid: '1', status: 'closed', title: `查看采购流程[${id}]` }]
        : undefined,
  };
}
