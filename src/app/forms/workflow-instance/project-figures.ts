import { Component, OnInit, inject, input } from '@angular/core';
import { FlowLink } from '../field-rows';
import { FlowGroup } from '../flow-group';
import { Answer } from '../../lists/answer';
import { isThere } from '../../models/codes';
import { PageName } from '../../navigation/page-registry';
import { PageStack } from '../../navigation/page-stack';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

const API_INDEX_COUNT = '/api/v1/workflow/deptpay/index/count';

/** In the server's words. */
interface DeptPayCount {
  budgetCount?: string;
  recevableCount3?: string;
  recevableCount4?: string;
  contractInfoCount?: string;
  contractInfoCountPercent?: string;
  projectPayCount?: string;
  payPercent?: string;
}

/**
 * What a project has cost and brought in when the form was opened. Each figure opens the list behind it.
 * Further entries of a form stand between the tags.
 */
@Component({
  selector: 'project-figures',
  imports: [FlowGroup, FlowLink],
  template: `
    <flow-group title="相关流程信息">
      <flow-link
        label="项目预算信息"
        [note]="figure(count?.budgetCount)"
        (open)="openProjectBudget()"
      />
      <flow-link
        label="项目回款信息"
        [note]="figure(count?.recevableCount3, '(' + (count?.recevableCount4 ?? '') + ')')"
        (open)="openProjectReceive()"
      />
      @if (contracts()) {
        <flow-link
          label="采购合同信息"
          [note]="figure(count?.contractInfoCount, share(count?.contractInfoCountPercent))"
          (open)="openContractInfo()"
        />
      }
      <flow-link
        label="项目付款信息"
        [note]="figure(count?.projectPayCount, share(count?.payPercent))"
        (open)="openProjectPay()"
      />
      <ng-content />
    </flow-group>
  `,
  styleUrl: './plain-form.scss',
})
export class ProjectFigures implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  private readonly stack = inject(PageStack);
  /** The project's code, or several in one text. */
  readonly locationCode = input<unknown>('');
  readonly payType = input<unknown>('');
  /** The kind of cost that is counted and budgeted, and that of the other lists where it is another one. */
  readonly type = input<unknown>();
  readonly listType = input<unknown>();
  /** "1": payments that a budget covers. */
  readonly budget = input('1');
  /** Purchase contracts matter too. */
  readonly contracts = input(false);
  private readonly counts = new Answer(() =>
    this.erp.getCommonUrlInfo<DeptPayCount>(API_INDEX_COUNT, {
      num: this.code,
      pay_type: String(this.payType() ?? ''),
      type: String(this.type() ?? 1),
      budget: this.budget(),
    }),
  );

  ngOnInit() {
    if (this.code) void this.counts.ask();
  }

  get count() {
    return this.counts.value;
  }

  /** What did not come is no figure. */
  figure(amount?: string, more = '') {
    return isThere(amount) ? `¥${amount}${more}` : '';
  }

  share(part?: string) {
    return part ? `(${part})` : '';
  }

  openProjectBudget() {
    this.open('ProjectBudgetPage', this.type(), { pay_type: this.payType() });
  }

  openProjectReceive() {
    this.open('ProjectReceivePage', this.lists);
  }

  openContractInfo() {
    this.open('ContractInfoPage', this.lists, { pay_type: this.payType() });
  }

  openProjectPay() {
    const inputs = { pay_type: this.payType(), budget: this.budget() };
    this.open('ProjectPayPage', this.lists, inputs);
  }

  private get code() {
    return String(this.locationCode() ?? '').trim();
  }

  private get lists() {
    return this.listType() ?? this.type();
  }

  private open(page: PageName, type: unknown, inputs: object = {}) {
    const given = { locationCode: this.locationCode(), ...(type !== undefined && { type }) };
    void this.stack.push(page, { ...given, ...inputs });
  }
}
