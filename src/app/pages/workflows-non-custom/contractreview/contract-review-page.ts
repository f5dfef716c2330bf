import { Directive, OnInit } from '@angular/core';
import {
  API_INVOICE_TYPES,
  MEMBERS,
  ORDERS,
  PURCHASE_TERMS,
  projectCodes,
} from '../../../forms/deals/contract-entries';
import { ContractNumber, HAS_NUMBER } from '../../../forms/deals/contract-number';
import { FormEntries, FormEntry } from '../../../forms/deals/form-entries';
import { RelatedFlow } from '../../../forms/deals/related-flow';
import { API_PROJECT, SalesFormPage, regionRows } from '../../../forms/deals/sales-form-page';
import { FREE } from '../../../forms/field-row';
import { APPROVE, BACK, BACK_TO_SALES, ROUTED } from '../../../forms/flow-traits';
import { FORM_PARTS } from '../../../forms/form-parts';
import { FlowForm } from '../../../forms/non-custom-form-page';
import { RecordRow } from '../../../forms/record-rows';
import { PARAGRAPH } from '../../../forms/shown-rows';
import { WorkflowAttachmentComponent } from '../../../forms/workflow-attachment/workflow-attachment';
import { ProjectFigures } from '../../../forms/workflow-instance/project-figures';
import { ListAnswer } from '../../../lists/answer';
import { YES_NO } from '../../../models/codes';
import { linesOf } from '../../../models/lines';
import { ServerReply, refusalIn } from '../../../models/server-reply';
import { getNonCustomPage20181012 } from '../../../providers/workflow/routing-tables';
import { PARTIES, ReviewedContract, SIGNATORY } from './contract-review';

/** What the template of both reviews is made of. */
export const REVIEW_PARTS = [
  ContractNumber,
  FORM_PARTS,
  FormEntries,
  ProjectFigures,
  RelatedFlow,
  WorkflowAttachmentComponent,
];

const MISSING = '请输入回退意见!';

/** What both reviews are at the server. */
export const REVIEW_FLOW = {
  ...ROUTED,
  store: 'shared',
  key: 'w_FORM_CONTRACT_ID',
  lockable: true,
  flowName: '采购合同审批流程',
  extra: ['js_back', 'sw_back'],
  opinions: { [BACK]: MISSING, [BACK_TO_SALES]: MISSING },
} satisfies Partial<FlowForm>;

/** Where the signed contract comes back. */
const RETURN = '合同拿回';

type Entry = FormEntry<ReviewedContract, ContractReviewPage>;

const COLLECTION: Entry = {
  label: '合同收款方式(销售填写)',
  list: 'wFormContractPaymentList',
  sums: [['金额：', 'wFormContractPaymentListSum']],
  page: 'ContractPaymentPage',
  inputs: ({ rightMaps }, { wFormContractPaymentList }) => ({
    projectList: wFormContractPaymentList,
    ...rightMaps,
  }),
  edits: 'wFormContractPaymentList',
  saved: (page) => page.prepareUpdatePayment(),
};

/** Reviews a contract with a customer: before it is signed, or when it changes. */
@Directive()
export abstract class ContractReviewPage extends SalesFormPage<ReviewedContract> implements OnInit {
  /** The member that names the project's flow, and its caption. */
  abstract readonly source: 'chenge_from_id' | 'chenge_reason';
  abstract readonly sourceLabel: string;

  readonly projectCodes = projectCodes;
  readonly contract_clean_moneyOptions = new ListAnswer(() =>
    this.erp.getCommonUrlInfo<object[]>(API_INVOICE_TYPES),
  );
  override readonly entries: Entry[] = [COLLECTION, ORDERS, PURCHASE_TERMS, MEMBERS];

  readonly rows: RecordRow<ReviewedContract>[] = [
    ['合同名称', 'n_contract_name'],
    ['最终用户地址', 'final_customer_address', PARAGRAPH],
    ...regionRows(this),
    [
      '是否为招投标项目',
      'bidding',
      {
        right: () => this.shown('bidding'),
        required: true,
        options: [{ value: '', text: '--请选择--' }, ...YES_NO],
      },
    ],
    ...PARTIES,
    [
      '合同最终签订日期',
      'sign_last_time',
      {
        kind: 'date',
        right: () => this.shown('sign_last_time'),
        required: true,
        from: '2016-01-01',
      },
    ],
    [
      '合同拿回状态',
      'agree',
      {
        right: () => FREE,
        when: () => this.opens('sign_last_time'),
        required: true,
        options: [
          { value: '1', text: '新建' },
          { value: '2', text: '已签' },
        ],
      },
    ],
    ...SIGNATORY,
  ];

  override async ngOnInit() {
    const loaded = super.ngOnInit();
    void this.contract_clean_moneyOptions.ask();
    await loaded;
  }

  protected override prepare() {
    super.prepare();
    // Whoever may write the terms starts with none.
    if (this.opens('payment_edit')) this.forms!.wFormContractPaymentList ||= [];
  }

  async showProjectViewPage() {
    const { [this.source]: id, n_contractinfo_code } = this.forms!;
    const reply = await this.flowActions.send<ServerReply & { w_flow_definite_id?: number }>(
      () =>
        this.erp.getCommonUrlInfo(`/api/v1/workflow/${this.flow.path}/getViewProjectUrl`, {
          w_flow_instance_id: id,
        }),
      { failed: '查询信息失败', as: { failed: 'toast' }, judge: (given) => !refusalIn(given) },
    );
    if (!reply) return;
    const definite_id = Number(reply.w_flow_definite_id);
    const page = getNonCustomPage20181012(null, definite_id);
    if (!page || ![1, 12].includes(definite_id)) {
      this.flowActions.alert('流程查看类型未定义');
      return;
    }
    const title = `查看${n_contractinfo_code ?? ''}流程信息`;
    void this.stack.push(page, { id, taskid: 1, status: 2, title });
  }

  showApplyPage() {
    void this.stack.push('conappbeforePage', { id: this.forms!.wform_contract_apply_id });
  }

  /** Terms are stored without the rest of the form; each names the record that it belongs to. */
  prepareUpdatePayment() {
    const { wFormContractPaymentList, w_form_contract_id, ad_client_id, ad_org_id } = this.forms!;
    for (const term of linesOf(wFormContractPaymentList))
      Object.assign(term, { w_form_contract_id, ad_client_id, ad_org_id });
    this.addUp('wFormContractPaymentList');
    const path = `${API_PROJECT}/savePaymentList`;
    return this.storeList('wFormContractPaymentList', path, '保存收款明细失败');
  }

  // The footer's actions.

  protected override missingOpinion(oper: number) {
    if (oper === APPROVE && this.instance!['note_name'] === RETURN)
      return "请输入'合同拿回'审批意见!";
    return super.missingOpinion(oper);
  }

  override vaildForm() {
    return this.check([
      HAS_NUMBER,
      ['sign_last_time', '请输入合同最终签订日期!', 'sign_last_time'],
      ['agree', '请选择合同拿回状态！', 'sign_last_time'],
    ]);
  }
}
