import { Directive } from '@angular/core';
import { Check } from '../../models/checks';
import { ComparedRow } from '../compare-rows';
import { HAS_NUMBER } from '../deals/contract-number';
import { API_PROJECT, SalesFormPage } from '../deals/sales-form-page';
import { FlowForm } from '../non-custom-form-page';
import { ROUTED } from '../flow-traits';
import { ENTRIES, ProjectEntry } from './project-entries';
import { ProjectRecord } from './project-record';
import { ProjectRow, RENEWAL } from './project-rows';

/** The files of a business record. */
export interface AttachmentKeys {
  w_flow_definite_id: number;
  t_type: string;
  t_keyvalue: number | string | undefined;
}

/** What all forms of projects are: checked when they are approved, sent back or handed on, not when they are cancelled. */
export const PROJECT_FLOW = {
  ...ROUTED,
  store: 'body',
  key: 'w_FORM_CONTRACT_ID',
  lockable: true,
} satisfies Partial<FlowForm>;

const NUMBER_CHECKS: Check<ProjectRecord>[] = [
  ['n_contractinfo_code', '请生成项目号!', 'n_contractinfo_code'],
  HAS_NUMBER,
  ['customer_code', '请选择客户编码!', 'customer_code'],
];

/**
 * A form of a project: its approval, its change, its cancellation, or the special approval before it. A page
 * declares its `flow` and its rows, and shows itself as `<project-body [page]="this" />` inside its frame.
 */
@Directive()
export abstract class ProjectFormPage extends SalesFormPage<ProjectRecord> {
  /** Above and below the comparison with the project that this one goes on from. */
  abstract readonly projectRows: ProjectRow[];
  abstract readonly contractRows: ProjectRow[];
  readonly renewalRows: ComparedRow<ProjectRecord>[] = RENEWAL;
  override readonly entries: ProjectEntry[] = ENTRIES;
  readonly checks: Check<ProjectRecord>[] = NUMBER_CHECKS;
  /** The node where numbers are given out; without one the form only shows them. */
  readonly numberingNode: string = '';

  /** Files that hang on the record; otherwise on the flow. */
  get attachmentKeys(): AttachmentKeys | undefined {
    return undefined;
  }

  /** The budget is the divisions' own: it is stored without the rest of the form. */
  prepareUpdateDept() {
    this.addUp('contractCostDeptList');
    return this.storeList(
      'contractCostDeptList',
      `${API_PROJECT}/saveCostDeptList`,
      '保存事业部预算失败',
    );
  }

  prepareUpdateSale() {
    return this.storeList(
      'wFormContractSaleList',
      `${API_PROJECT}/saveSaleList`,
      '保存分摊人员失败',
    );
  }

  // The footer's actions.

  override vaildForm() {
    return this.check(this.checks);
  }
}

/** The columns behind amounts and terms. */
const FIGURES = [
  'contract_money',
  'contract_clean_money',
  'contract_zk',
  'contract_pay',
  'sale_cost',
];

/** A form that shows its figures to everybody and leaves the sale shares alone. */
@Directive()
export abstract class OpenProjectPage extends ProjectFormPage {
  override sees(column: string) {
    return FIGURES.includes(column) || super.sees(column);
  }

  override opens(column: string) {
    return column !== 'contract_sale' && super.opens(column);
  }
}
