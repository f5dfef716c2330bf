/*
 * Describes as plain data how lists of records are laid out: a card's title and heading, its
 * labelled columns, its sums and the links that open further pages or lists. Small helpers at the
 * top turn short tuples into the column, heading, sum and parameter objects, and the provider's
 * fields put these together once, when Angular creates its single instance. Nothing is fetched or
 * calculated here; addresses and column names are only handed on. The column names have to match
 * the fields of the server's rows, and since all users of the provider share the same objects, a
 * change to one would show everywhere.
 */
import { Injectable } from '@angular/core';
import { PageName } from '../../navigation/page-registry';
import {
  CardTemplate,
  LinkValue,
  TemplateColumn,
  TemplateLink,
  TemplateSum,
  ViewType,
} from '../../models/card-template';

const API_CONTRACT_PUR = '/api/v1/workflow/contractpur';

/**
 * The third place holds either a view type or a whole link; rows tells them apart by whether it is
 * a string.
 */
type Row = [label: string, column: string, type?: ViewType | TemplateLink];

/** Values are texts unless their row says otherwise; a link makes them a button. */
const rows = (...list: Row[]): TemplateColumn[] =>
  list.map(([label, column, type = 'text']) =>
    typeof type === 'string'
      ? { label, column, type }
      : { label, column, type: 'text_link', link: type },
  );

type Header = Pick<CardTemplate, 'header_label' | 'header_value' | 'header_type'>;

/**
 * Meant to be spread into a template, so that the three heading fields are set together. Without a
 * third argument the heading is a text.
 */
const header = (
  header_label: string,
  header_value: string,
  header_type: ViewType = 'text',
): Header => ({ header_label, header_value, header_type });

/**
 * Gives a list of one sum, which fits footer_total as it is; a card with several sums spreads
 * several of these lists into one.
 */
const total = (column: string, label = '金额汇总'): TemplateSum[] => [{ label, column }];

/**
 * Turns constants into link parameters: { taskid: '1' } becomes one entry with the name taskid and
 * the value_text 1. Values must be strings, so the callback 'null' is that word and not a null.
 */
const fixed = (values: Record<string, string>): LinkValue[] =>
  Object.entries(values).map(([name, value_text]) => ({ name, value_text }));

/** Shows a purchase contract as it was approved. */
const purchaseContract = (title: string): TemplateLink => ({
  pageName: 'projectpurPage' satisfies PageName,
  pageParams: [
    { name: 'id', value_column: 'w_flow_instance_id' },
    ...fixed({ taskid: '1', status: 'closed', title, callback: 'null' }),
  ],
});

/**
 * Names the row's cno as the source of the parameter ids. Both links of FORM_13_0 hold this same
 * array.
 */
const documentNumber: LinkValue[] = [{ name: 'ids', value_column: 'cno' }];

/**
 * Builds a new template on each call. Only the label of the project_num column varies; the column
 * itself stays the same.
 */
const purchases = (contract: string): CardTemplate => ({
  title: '采购明细',
  ...header('编号', 'cno'),
  columnList: rows(
    ['采购名称', 'net_no'],
    [contract, 'project_num'],
    ['签订日期', 'sign_last_time', 'date'],
    ['数量', 'call_id'],
    ['单价(元)', 'price', 'money'],
    ['总金额(元)', 'doc_price', 'money'],
    ['备注', 'remark'],
    ['客户名称', 'c_name'],
    ['合同名称', 'p_name'],
  ),
  footer_total: total('doc_price'),
});

/** How the lists of project and contract forms are laid out, by the numbers of the forms' parts. */
@Injectable({ providedIn: 'root' })
export class ContractTemplateProvider {
  /** What a special approval grants, with the devices of each service. */
  readonly FORM_1_0: CardTemplate = {
    title: '业务折扣/费用相关',
    ...header('服务名称', 'service_category_name'),
    pk_id: 'w_form_locationcode_id',
    columnList: rows(
      ['事业部', 'bu_name'],
      [
        '设备清单',
        '',
        {
          pageName: 'projectAttachmentPage' satisfies PageName,
          pageParams: [
            { name: 't_keyvalue', value_column: 'w_form_contract_id' },
            { name: 't_type', value_column: 'quotation_num' },
            ...fixed({ w_flow_definite_id: '3', title: '查看设备清单附件' }),
          ],
        },
      ],
      ['服务要求', 'service_require'],
    ),
  };

  /**
   * The sum names the same column as the amount row, pay_money; renaming one means renaming the
   * other. The heading is a date here, so its type is given.
   */
  readonly FORM_2_1: CardTemplate = {
    title: '合同付款方式',
    ...header('付款时间', 'pay_time', 'date'),
    pk_id: 'w_form_contract_payment_id',
    columnList: rows(
      ['付款期限(单位：天)', 'postpone_day'],
      ['付款金额(单位:元)', 'pay_money', 'money'],
      ['付款条件', 'pay_requirement_name'],
      ['备注', 'pay_remake'],
    ),
    footer_total: total('pay_money', '付款金额汇总'),
  };

  /**
   * Looks almost like FORM_4_0, but the rows come with other column names: pay_terms here is
   * payment_condition there, and context is cost_description. The two can't replace each other.
   */
  readonly FORM_3_0: CardTemplate = {
    title: '项目成本计算(销售填写)',
    ...header('时间', 'cost_time', 'date'),
    pk_id: 'w_form_contract_cost_id',
    columnList: rows(
      ['金额(单位:元)', 'money', 'money'],
      ['支付条件', 'pay_terms'],
      ['成本类型', 'cost_description_name'],
      ['供应商/描述', 'context'],
    ),
    footer_total: total('money'),
  };

  readonly FORM_4_0: CardTemplate = {
    title: '销售成本明细相关(销售填写)',
    ...header('时间', 'salecost_date', 'date'),
    pk_id: 'id',
    columnList: rows(
      ['金额(单位:元)', 'money', 'money'],
      ['支付条件', 'payment_condition'],
      ['成本类型', 'cost_type_name'],
      ['内容描述', 'cost_description'],
    ),
    footer_total: total('money'),
  };

  /**
   * Two amounts are summed separately, hence two lists spread into one footer. FORM_5_1 has the
   * same title and labels over differently named columns.
   */
  readonly FORM_5_0: CardTemplate = {
    title: '服务业绩确认(销售填写)(明细表)',
    ...header('服务分类', 'service_class_id_name'),
    columnList: rows(
      ['       所属事业部', 'business_id_name'],
      ['合同金额(单位:元)', 'contract_money', 'money'],
      ['合同净额(单位:元)', 'contract_money_ncv', 'money'],
    ),
    footer_total: [
      ...total('contract_money', '合同金额汇总'),
      ...total('contract_money_ncv', '合同净额汇总'),
    ],
  };

  readonly FORM_5_1: CardTemplate = {
    title: '服务业绩确认(销售填写)(明细表)',
    ...header('服务分类', 'service_category_name'),
    columnList: rows(
      ['       所属事业部', 'bu_name'],
      ['合同金额(单位:元)', 'project_money', 'money'],
      ['合同净额(单位:元)', 'rebate_price', 'money'],
    ),
    footer_total: [
      ...total('project_money', '合同金额汇总'),
      ...total('rebate_price', '合同净额汇总'),
    ],
  };

  /**
   * Only the amount is summed; the percentage stays a plain text column.
   */
  readonly FORM_6_1: CardTemplate = {
    title: '服务业绩分摊（销售填写）',
    ...header('分摊人员', 'share_man'),
    columnList: rows(['分摊比例(%)', 'share_per'], ['分摊金额', 'share_money_real', 'money']),
    footer_total: total('share_money_real', '分摊金额汇总'),
  };

  readonly FORM_7_0: CardTemplate = {
    title: '项目人员相关',
    ...header('人员名称', 'h_people_name'),
    columnList: rows(
      ['联系电话', 'phonenumber'],
      ['职责', 'project_role_name'],
      ['备注', 'description'],
    ),
  };

  /**
   * Must stay above FORM_13_0, whose initialiser reads this field: class fields are set from top
   * to bottom, and further down it would still be undefined there.
   */
  readonly FORM_13_NETORDER: CardTemplate = {
    title: '查看采购单明细',
    ...header('产品', 'm_product_name'),
    isPaging: false,
    columnList: rows(
      ['产品描述', 'product_description'],
      ['总数', 'qty'],
      ['已入库数', 'in_qty_finished'],
      ['成色', 'qualitname'],
      ['保修期', 'warranty_duration'],
      ['单价', 'price', 'money'],
      ['总价', 'total_price', 'money'],
      ['备注', 'description'],
    ),
    footer_total: total('total_price'),
  };

  /**
   * Carries a title alone, since columnList is optional in a template. It too has to be set before
   * FORM_13_0 refers to it.
   */
  readonly FORM_13_ENQUIRY_COMPARE: CardTemplate = { title: '查看采购比价信息' };

  /**
   * Two of the rows are links instead of values. Each brings the template for what it opens, the
   * address to ask and the document number as parameter; the second also names a page of its own.
   */
  readonly FORM_13_0: CardTemplate = {
    title: '采购明细',
    ...header('采购单号', 'cno'),
    isPaging: false,
    columnList: rows(
      [
        '电商订单号',
        'net_no',
        {
          labelDefList: this.FORM_13_NETORDER,
          URL: `${API_CONTRACT_PUR}/getContractPurDocLines`,
          param: documentNumber,
        },
      ],
      [
        '比价信息',
        '',
        {
          pageName: 'EnquiryComparePage' satisfies PageName,
          labelDefList: this.FORM_13_ENQUIRY_COMPARE,
          URL: `${API_CONTRACT_PUR}/queryEnquiryCompareList`,
          param: documentNumber,
        },
      ],
      ['项目号', 'project_num'],
      ['项目签订日期', 'sign_last_time', 'date'],
      ['CALL号', 'call_id'],
      ['总金额(元)', 'doc_price', 'money'],
      ['备注', 'remark'],
      ['客户名称', 'c_name'],
      ['合同名称', 'p_name'],
    ),
    footer_total: total('doc_price'),
  };

  /**
   * The same card as FORM_13_2 except for one label: project_num is called 合同号 here and 项目号 there.
   */
  readonly FORM_13_1 = purchases('合同号');
  readonly FORM_13_2 = purchases('项目号');

  readonly FORM_14_0: CardTemplate = {
    title: '事业部成本预算（销售建议）',
    ...header('服务项目', 'service_category_name'),
    columnList: rows(
      ['金额(单位:元)', 'money', 'money'],
      ['时间', 'pay_date', 'date'],
      ['支付条件', 'pay_terms'],
      ['成本类型', 'pay_type_name'],
      ['供应商/描述', 'cost_description'],
    ),
    footer_total: total('money'),
  };

  /**
   * Shares its labels with FORM_14_0 but reads the time from cost_time instead of pay_date, the
   * cost type from cost_description_name and the supplier from context.
   */
  readonly FORM_15_0: CardTemplate = {
    title: '事业部成本预算（事业部填写 ）',
    ...header('服务项目', 'service_category_name'),
    columnList: rows(
      ['金额(单位:元)', 'money', 'money'],
      ['时间', 'cost_time', 'date'],
      ['支付条件', 'pay_terms'],
      ['成本类型', 'cost_description_name'],
      ['供应商/描述', 'context'],
    ),
    footer_total: total('money'),
  };

  /**
   * The last row passes a link as its type, so rows makes it a text_link. Its column and the
   * link's id parameter both use w_flow_instance_id.
   */
  readonly FORM_CONTRACT_BJCGHTXX: CardTemplate = {
    title: '备件采购合同信息',
    ...header('合同编号', 'n_contract_num'),
    isPaging: true,
    columnList: rows(
      ['合同名称', 'project_num'],
      ['合同金额', 'money', 'money'],
      ['申请日期', 'payDate', 'datetime'],
      ['其他说明', 'context'],
      ['流程实例ID', 'w_flow_instance_id', purchaseContract('查看备件采购信息')],
    ),
    footer_total: total('money'),
  };

  /**
   * The link mixes three kinds of parameters: id comes from a column of the row, name, key and
   * callback are constants, and url is a fixed text with an addParam list that names a column for
   * w_flow_instance_id.
   */
  readonly FORM_CONTRACT_BJCGHTFK: CardTemplate = {
    title: '备件采购付款信息',
    ...header('流程实例ID', 'w_flow_instance_id'),
    columnList: rows(
      [
        '查看备件付款流程',
        '',
        {
          pageName: 'WorkflowCommonPage' satisfies PageName,
          pageParams: [
            { name: 'id', value_column: 'w_flow_instance_id' },
            ...fixed({ name: '查看备件付款流程', key: 'process1000360', callback: 'null' }),
            {
              name: 'url',
              value_text: 'api/v1/workflow/form/view?w_flow_definite_id=1023',
              addParam: [{ name: 'w_flow_instance_id', value_column: 'w_flow_instance_id' }],
            },
          ],
        },
      ],
      ['所属事业部', 'division'],
      ['付款金额', 'fkje'],
      ['付款对象', 'fkdx'],
      ['付款对象银行', 'bank'],
      ['付款对象银行账号', 'acount'],
      ['类型', 'type'],
      ['流程状态', 'status'],
    ),
    footer_total: total('fkje', '付款金额汇总'),
  };

  /**
   * Opens the same page as the link in FORM_CONTRACT_BJCGHTXX, with another title. Here payDate is
   * shown as a date, there as a datetime.
   */
  readonly FORM_CONTRACT_PUR_REQUEST_NO: CardTemplate = {
    title: '关联采购流程',
    ...header('合同名称', 'project_num'),
    pk_id: 'id',
    columnList: rows(
      ['合同编号', 'n_contract_num'],
      ['合同金额(单位:元)', 'money', 'money'],
      ['申请日期', 'payDate', 'date'],
      ['流程状态', 'type'],
      ['当前节点', 'context'],
      ['流程实例ID', 'w_flow_instance_id', purchaseContract('查看采购合同信息')],
    ),
    footer_total: total('money'),
  };

  /**
   * The only template with search fields. The hint offers three things to search by, yet they
   * share one search column, name, which is not among the columns displayed.
   */
  readonly SEARCH_PROJECT: CardTemplate = {
    title: '查询项目信息',
    ...header('项目号', 'total_project_num'),
    search_title: '项目号 /合同号/合同名称',
    search_column: 'name',
    columnList: rows(
      ['合同号', 'n_contract_num'],
      ['合同名称', 'n_contract_name'],
      ['开始时间', 'start_date', 'date'],
      ['结束时间', 'end_date', 'date'],
    ),
  };
}
