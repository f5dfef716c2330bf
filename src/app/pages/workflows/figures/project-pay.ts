/*
 * Lists a project's payments through the shared FigureList and leads from a row to its approval
 * form. The inputs shape the request, while the row's own type picks the entry of FLOWS.
 */
import { Component } from '@angular/core';
import { sumsOf } from '../../../forms/sum-footer';
import { FigureList, Figures, ProjectFigurePage, textOf } from './figure-list';

/** The flows that payments were approved in, by the type of payment; other payments have none. */
const FLOWS: Record<string, { key: string; name: string; url: string }> = {
  项目外采: {
    key: 'process1000200',
    name: '项目外采付款流程',
    url: 'api/v1/workflow/form/view?w_flow_definite_id=1021&w_flow_instance_id=',
  },
  事业部付款: {
    key: 'bapply',
    name: '事业部及中心费用付款流程',
    url: 'api/v1/workflow/deptpay/view?w_flow_instance_id=',
  },
};

/** What was paid for a project. */
@Component({
  selector: 'page-project-pay',
  imports: [FigureList],
  template: '<figure-list [page]="this" />',
})
export class ProjectPayPage extends ProjectFigurePage {
  /** "1": payments that a budget covers. */
  budget: unknown = '';

  readonly figures: Figures = {
    title: '项目付款信息',
    path: '/api/v1/workflow/deptpay/index/projectInstance',
    // Without a type the member is left out altogether, since spreading an empty text adds
    // nothing. A budget of 0 is sent as '0' and does not turn into '1', for the text '0' is
    // truthy.
    query: (pay_type) => {
      const type = textOf(this.type);
      const budget = textOf(this.budget) || '1';
      return { num: this.codes, pay_type, ...(type && { type }), budget };
    },
    typed: true,
    lines: [
      [['流程实例ID：', 'w_flow_instance_id', 'bold']],
      [['申请日期：', 'paydate']],
      [['所属事业部：', 'division']],
      [['采购合同编号：', 'cnum']],
      [['付款金额：', 'fkje']],
      [['付款对象：', 'fkdx']],
      [['付款对象银行：', 'bank']],
      [['付款对象银行账号：', 'acount']],
      [['类型：', 'type']],
      [['流程状态：', 'status']],
    ],
    sums: (rows) => sumsOf([{ label: '金额合计', column: 'fkje' }], rows),
    // A row without an id or with a type outside FLOWS opens nothing. `url` stands after the
    // spread so that the finished address replaces the prefix: id 57 gives one ending in
    // `w_flow_instance_id=57`.
    opens: ({ w_flow_instance_id: id, type }) => {
      const flow = FLOWS[textOf(type)];
      return id && flow
        ? ['WorkflowCommonPage', { ...flow, id, url: `${flow.url}${id}` }]
        : undefined;
    },
  };
}
