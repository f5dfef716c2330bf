import { Directive, OnInit, inject } from '@angular/core';
import { Answer } from '../../lists/answer';
import { exactSum } from '../../models/amounts';
import { Check } from '../../models/checks';
import { WFlowNoteoper } from '../../models/flow';
import { ServerReply, anyResult } from '../../models/server-reply';
import { PageStack } from '../../navigation/page-stack';
import { ContractTemplateProvider } from '../../providers/workflow/contract-template';
import { ComparedRow } from '../compare-rows';
import { FLOW_ACTIONS } from '../flow-actions';
import { FlowForm, NonCustomFormPage } from '../non-custom-form-page';
import { ListEditors } from '../list-editors';
import { ROUTED } from '../flow-traits';
import { markDiscountNodes } from './discount-nodes';
import { ENTRIES, ProjectEntry } from './project-entries';
import { ProjectLine, ProjectList, ProjectRecord } from './project-record';
import { ProjectRow, RENEWAL } from './project-rows';

const API_PROJECT = '/api/v1/workflow/contract';

interface Region {
  value: string;
  name: string;
}

/** A customer who has signed with the company. */
export interface SignedCustomerRow {
  c_bpartnercode: string;
  c_bpartner_id: number | string;
  name: string;
}

/** The files of a business record. */
export interface AttachmentKeys {
  w_flow_definite_id: number;
  t_type: string;
  t_keyvalue: number | string | undefined;
}

/** What a page of a project takes along: `providers: PROJECT_ACTIONS`. */
export const PROJECT_ACTIONS = [...FLOW_ACTIONS, ListEditors];

/** What all forms of projects are: checked when they are approved, sent back or handed on, not when they are cancelled. */
export const PROJECT_FLOW = {
  ...ROUTED,
  store: 'body',
  key: 'w_FORM_CONTRACT_ID',
  lockable: true,
} satisfies Partial<FlowForm>;

const NUMBER_CHECKS: Check<ProjectRecord>[] = [
  ['n_contractinfo_code', '请生成项目号!', 'n_contractinfo_code'],
  [
    ({ n_contract_num }) => n_contract_num && String(n_contract_num) !== '0',
    '请生成合同号!',
    'n_contract_num',
  ],
  ['customer_code', '请选择客户编码!', 'customer_code'],
];

/**
 * A form of a project: its approval, its change, its cancellation, or the special approval before it. A page
 * declares its `flow` and its rows, and shows itself as `<project-body [page]="this" />` inside its frame.
 */
@Directive()
export abstract class ProjectFormPage extends NonCustomFormPage<ProjectRecord> implements OnInit {
  protected readonly stack = inject(PageStack);
  private readonly editors = inject(ListEditors);
  readonly templates = inject(ContractTemplateProvider);

  readonly sale_area_option = this.regions('sale_areaOptions');
  readonly service_area_option = this.regions('service_areaOptions');

  /** Above and below the comparison with the project that this one goes on from. */
  abstract readonly projectRows: ProjectRow[];
  abstract readonly contractRows: ProjectRow[];
  readonly renewalRows: ComparedRow<ProjectRecord>[] = RENEWAL;
  readonly entries: ProjectEntry[] = ENTRIES;
  readonly checks: Check<ProjectRecord>[] = NUMBER_CHECKS;
  /** The node where numbers are given out; without one the form only shows them. */
  readonly numberingNode: string = '';
  /** Of a change: what it has altered. */
  readonly isChange?: Record<string, boolean>;

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.sale_area_option.ask();
    void this.service_area_option.ask();
    await loaded;
  }

  protected override afterLoad() {
    this.forms!.contractCostDeptListSum ||= 0;
    markDiscountNodes((this.instance!['wFlowNoteoperList'] ?? []) as WFlowNoteoper[]);
  }

  sees(column: string) {
    return this.right(column).view;
  }

  opens(column: string) {
    return this.right(column).edit;
  }

  /** For the pages that show what has changed. */
  get marks() {
    return this.isChange ? { isChange: this.isChange } : {};
  }

  /** Files that hang on the record; otherwise on the flow. */
  get attachmentKeys(): AttachmentKeys | undefined {
    return undefined;
  }

  // The entries.

  offers({ list, view, edit, locked }: ProjectEntry) {
    return (
      (!list || !!this.forms![list]) &&
      (!view || this.sees(view)) &&
      (!edit || this.opens(edit)) &&
      (!locked || !this.opens(locked))
    );
  }

  open({ page, inputs, saved }: ProjectEntry) {
    const record = this.forms!;
    const given = inputs(this, record);
    if (saved) void this.editors.open(page, given, record, () => saved(this));
    else void this.stack.push(page, given);
  }

  /** The budget is the divisions' own: it is stored without the rest of the form. */
  prepareUpdateDept() {
    this.forms!.contractCostDeptListSum = exactSum(this.forms!.contractCostDeptList, 'money');
    return this.store('contractCostDeptList', 'saveCostDeptList', '保存事业部预算失败');
  }

  prepareUpdateSale() {
    return this.store('wFormContractSaleList', 'saveSaleList', '保存分摊人员失败');
  }

  private async store(list: ProjectList, address: string, failed: string) {
    const reply = await this.flowActions.send<ServerReply & { list?: ProjectLine[] }>(
      () => this.erp.postCommonUrlInfo(`${API_PROJECT}/${address}`, this.forms![list]),
      { failed, as: { failed: 'toast' }, judge: anyResult },
    );
    if (!reply) return;
    // New lines come back with their ids.
    if (Array.isArray(reply.list)) this.forms![list] = reply.list;
    await this.flowActions.refresh(this.callback);
  }

  // The footer's actions.

  override vaildForm() {
    return this.check(this.checks);
  }

  /** The record holds its key under a second name, too. */
  override async doSave() {
    const reply = await super.doSave();
    if (reply) this.forms!.w_form_contract_id ||= this.pid;
    return reply;
  }

  private regions(address: string) {
    return new Answer(() =>
      this.erp.getCommonUrlInfo<Region[]>(`${API_PROJECT}/${address}`, {
        w_form_contract_id: this.pid,
      }),
    );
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
