import { Component, OnInit, inject } from '@angular/core';
import { FREE, SHOWN } from '../../../forms/field-row';
import { CardHead, LineCards } from '../../../forms/line-cards';
import { ProjectLine } from '../../../forms/project/project-record';
import { RecordRow, RowTraits } from '../../../forms/record-rows';
import { ShownSum, SumFooter, sumsOf } from '../../../forms/sum-footer';
import { Flags } from '../../../forms/template-card';
import { difference } from '../../../models/amounts';
import { isOn, isThere } from '../../../models/codes';
import { Events } from '../../../navigation/events';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';
import { moneyText } from '../../../pipes/money';

type Row = RecordRow<ProjectLine>;
type When = RowTraits<ProjectLine>['when'];

const money = (label: string, member: string, when?: When): Row => [
  label,
  (line) => moneyText(line[member]),
  { mark: member, when },
];

/** What is left of the net amount; nothing where one of the two is not known. */
const rest = (label: string, member: string, when: When): Row => [
  label,
  ({ rebate_price, [member]: cost }) =>
    isThere(rebate_price) && isThere(cost) ? moneyText(difference(rebate_price, cost)) : '',
  { mark: member, when },
];

/** The services of a project with their prices, among which the sales manager types the discount that is granted. */
@Component({
  selector: 'page-contract-project',
  imports: [LineCards, PAGE_PARTS, SumFooter],
  template: `
    <title-bar title="项目折扣信息" />
    <ion-content>
      <line-cards
        key="w_form_locationcode_id"
        empty="该项目没有服务"
        [lines]="projectList"
        [head]="head"
        [rows]="rowsOf"
        [isChange]="isChange"
      />
    </ion-content>
    <ion-footer>
      <sum-footer [sums]="sums" />
      @if (!readOnly) {
        <div class="foot"><ion-button (click)="saveCurrentForm()">保存</ion-button></div>
      }
    </ion-footer>
  `,
})
export class ContractProjectPage implements OnInit {
  private readonly events = inject(Events);
  private readonly stack = inject(PageStack);

  /** The form's own lines: what is typed is there at once. */
  projectList?: ProjectLine[];
  isView: Flags = {};
  isEdit?: Flags;
  isChange?: Flags;
  /** Cost prices show where this is given and not true. */
  listPrice: unknown;
  sums: ShownSum[] = [];

  private readonly listPrices = () => this.listPrice === undefined || isOn(this.listPrice);
  private readonly costPrices = () => !this.listPrices();
  private readonly rows: Row[] = [
    ['事业部：', 'bu_name'],
    ['项目号：', 'project_num'],
    ['发票类型：', 'invoice_type'],
    money('列表价：', 'list_money', this.listPrices),
    rest('GP：', 'cost_price', this.costPrices),
    money('合同金额：', 'project_money'),
    money('合同净额：', 'rebate_price'),
    money('成本价：', 'cost_price', this.costPrices),
    rest('事业部净额：', 'dept_budget', () => this.isView['dept_budget']),
    ['净折扣率：', 'sale_cost', { when: this.costPrices }],
    [
      '销售经理净折扣率：',
      'sales_manager_cost',
      {
        when: () => this.costPrices() && this.isView['sales_manager_cost'],
        right: () => (this.isEdit?.['sales_manager_cost'] ? FREE : SHOWN),
      },
    ],
    [
      '最终净折扣率：',
      'final_cost',
      { when: () => this.costPrices() && this.isView['final_cost'] },
    ],
    ['折扣理由：', 'discount_reason', { mark: '' }],
  ];
  readonly rowsOf = () => this.rows;
  readonly head: CardHead = [
    '服务名称：',
    ({ service_category_name }) => service_category_name,
    'service_category',
  ];

  ngOnInit() {
    this.sums = sumsOf(
      [
        { label: '合同金额汇总', column: 'project_money' },
        { label: '合同净额汇总', column: 'rebate_price' },
      ],
      this.projectList,
    );
  }

  get readOnly() {
    return !this.isEdit?.['sales_manager_cost'] && !this.isEdit?.['final_cost'];
  }

  async saveCurrentForm() {
    await this.stack.pop();
    this.events.publish('update_form_zk_events', this.projectList);
  }
}
