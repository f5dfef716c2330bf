/*
 * Describes the rows that project forms show, as data: a caption, a member of the record or a
 * function that computes the text, and optional traits. Rows that depend on rights or regions are
 * built by functions that take the page, the others are shared constants. A page with other
 * captions passes its rows through relabelled, which returns new ones and leaves the constants
 * untouched.
 */
import { linesOf } from '../../models/lines';
import { ComparedRow } from '../compare-rows';
import { regionRows } from '../deals/sales-form-page';
import { RecordRow, RowTraits } from '../record-rows';
import { PARAGRAPH, code, day, money } from '../shown-rows';
import type { ProjectFormPage } from './project-form-page';
import { ProjectRecord } from './project-record';

export type ProjectRow = RecordRow<ProjectRecord>;
type Traits = RowTraits<ProjectRecord>;

/**
 * Puts one member of each line on a text line of its own: summary ids 3 and 5 become "3\n5". A
 * line without the member still takes up an empty text line, because join writes undefined as
 * nothing.
 */
const each = (lines: object[] | undefined, member: string) =>
  linesOf(lines as Record<string, unknown>[])
    .map((line) => line[member])
    .join('\n');

/** The opportunity that the project comes from. */
export const OPPORTUNITY: ProjectRow[] = [
  ['销售机会号', 'funnel_id'],
  ['销售机名称', 'funnel_name', { mark: 'funnel_id' }],
  [
    '预估成本单号',
    ({ priceSummaryList }) => each(priceSummaryList, 'summary_id'),
    { mark: 'priceSummaryList' },
  ],
];

/** Who it is for and what it is about, down to whether it goes on from an earlier one. */
export const projectRows = (page: ProjectFormPage): ProjectRow[] => [
  [
    '关联特批',
    'tp_peoject_num',
    { mark: 'tp_id', marksCaption: true, when: ({ tp_peoject_num }) => tp_peoject_num },
  ],
  ['合同名称', 'n_contract_name'],
  ['最终用户地址', 'final_customer_address'],
  ...regionRows(page),
  code('是否新客户', 'is_new_bpartner', { Y: '是', N: '否' }),
  code('合同价格类型', 'price_type', { 1: '固定价格', 2: '可变价格' }),
  ['最终用户全称', 'final_customer_name'],
  ['项目背景说明', 'projectcontext', PARAGRAPH],
  [
    '所属业务',
    ({ wFormLocationcodeList }) => each(wFormLocationcodeList, 'business_division_name'),
    { mark: 'business_division_id' },
  ],
];

/** Against the project that it goes on from. */
export const RENEWAL: ComparedRow<ProjectRecord>[] = [
  ['合同总价', 'old_total', 'new_total'],
  ['项目成本', 'old_p_cost', 'new_p_cost'],
  ['销售成本', 'old_sale_cost', 'new_sale_cost'],
  ['合同净额', 'old_net_amount', 'new_net_amount'],
  ['GP', 'old_gp_str', 'new_gp'],
  ['折扣率(%OFF)', 'old_discount_off', 'new_discount_off'],
  ['设备情况', 'old_assets_info', 'new_assets_info'],
];

/** What is agreed with the customer. */
export const contractRows = (page: ProjectFormPage): ProjectRow[] => {
  // The right is asked each time the condition runs, not when the rows are built. The GP value
  // reuses it and so appears and disappears with the net amount.
  const net: Traits = { when: () => page.sees('contract_clean_money') };
  // The subcontractor's name compares as text, so the row shows for both 1 and "1".
  return [
    code('合同签署情况', 'contract_subscriber', { 0: '总公司签', 1: '分公司签署' }),
    code('是否有合同', 'iscontract', { 0: '无合同', 1: '有合同' }),
    money('合同金额', 'contract_money', { when: () => page.sees('contract_money') }),
    money('合同净额', 'contract_clean_money', net),
    money('GP值', 'gp_value', { ...net, mark: '' }),
    ['以何名义提供服务', 'nokav_name'],
    code('是否转包', 'issubcontract', { 0: '否', 1: '是' }),
    [
      '转包商名称',
      'subcontract_name',
      { when: ({ issubcontract }) => String(issubcontract) === '1' },
    ],
    code('是否垫资', 'isendowment', { N: '否', Y: '是' }),
    day('合同预签订日期', 'sign_time'),
    day('合同起始日期', 'start_date'),
    day('合同终止日期', 'end_date'),
    ['合同内容以及条款', 'content', PARAGRAPH],
    ['其他说明', 'other_illustration', PARAGRAPH],
    ['服务开始要求原因', 'service_sten_require', PARAGRAPH],
    ['特别承诺说明原因', 'promise_instruction', PARAGRAPH],
  ];
};

/** Where the form has no way to change them. */
export const NUMBERS: ProjectRow[] = [
  ['项目号', 'n_contractinfo_code', { mark: '' }],
  ['合同号', 'n_contract_num', { mark: '' }],
  ['客户编码', 'customer_code', { mark: '' }],
  ['客户名称', 'customer_name', { mark: '' }],
];

/** The same rows, some under other captions: by the member that a row shows. An empty caption leaves its row out. */
export const relabelled = (
  rows: ProjectRow[],
  captions: { [member in keyof ProjectRecord]?: string },
): ProjectRow[] =>
  rows
    .map(([label, value, traits]): ProjectRow => {
      // The member shown comes first, and the mark serves only rows with a computed value. A
      // caption for funnel_id therefore changes the opportunity's number but not its name,
      // although that row is marked with funnel_id too; the cost estimates are found under
      // priceSummaryList.
      const member = typeof value === 'string' ? value : traits?.mark;
      // Only a missing caption falls back to the old label. An empty one has to survive this step
      // for the filter below to drop the row, which || would prevent.
      return [captions[member as keyof ProjectRecord] ?? label, value, traits];
    })
    .filter(([label]) => label);
