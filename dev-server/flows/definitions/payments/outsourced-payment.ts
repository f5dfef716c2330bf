/*
 * Describes the flow that pays a supplier for work or goods bought for one project. Unlike flows
 * with a fixed page, its form is declared here as fields and lineFields, and values are stored
 * under each field's sql name. Rules, subject and payment record read those same names, so
 * renaming a field means changing them together. complaint checks the amount and the funding
 * choice, refuseOverFunding is attached as the claim, and payments yields a single record from the
 * head of the form.
 */
import { COST_TYPES } from '../../../company/projects';
import { amount, yuan } from '../../../money';
import { choices } from '../../../options';
import type { CustomFlow } from '../../definition';
import { refuseOverFunding } from '../../quotas';
import { APPLICANT, approval, picked } from '../nodes';

/**
 * Shared with the other payment flows that import it, so a change to the order or the texts here
 * shows up in their forms as well.
 */
export const PAY_WAYS = choices(['支票', '电汇', '现金', '承兑汇票'], 1);

/**
 * Kept as a constant because the select field offers these choices and complaint accepts nothing
 * else.
 */
const ADVANCE_FUNDING = choices(['否', '是'], 1);

/**
 * The first approver is the one picked in the form: chosen names the hidden field DIALOG_TEXT3,
 * which holds the number belonging to the name in DIALOG_TEXT2. The step of 总经办 depends on an
 * amount strictly above 100000, so of the two examples 136800.9 meets the condition and 25601 does
 * not.
 */
export const outsourcedPayment: CustomFlow = {
  id: 1021,
  key: 'process1000200',
  name: '项目外采付款流程',
  menu: '财务流程',
  nodes: [
    APPLICANT,
    approval('审批人审批', 'manager', { chosen: 'DIALOG_TEXT3' }),
    approval('总经理审批', '总经办', { when: ({ NUMBERBOX3 }) => amount(NUMBERBOX3).gt(100000) }),
    approval('财务部付款', '财务部'),
  ],
  fields: [
    {
      sql: 'IM_SELECT5',
      label: '付款类型',
      componenttype: 'im_select',
      options: COST_TYPES,
      preset: '0',
    },
    ...picked('projects', {
      DIALOG_TEXT1: '项目号',
      DIALOG_TEXT10: '项目名称',
      DIALOG_TEXT11: '客户名称',
    }),
    ...picked('departments', { DIALOG_TEXT9: '所属部门' }),
    ...picked('colleagues', { DIALOG_TEXT2: '审批人' }),
    { sql: 'DIALOG_TEXT3', label: '审批人编号', componenttype: 'dialog_text', hidden: true },
    { sql: 'CHECKBOX1', label: '付款对象为个人', componenttype: 'checkbox', optional: true },
    ...picked('contractPayees', { DIALOG_TEXT4: '付款对象' }),
    // A person has none of these.
    ...picked(
      'contractPayees',
      { DIALOG_TEXT5: '开户行', DIALOG_TEXT6: '银行账号', DIALOG_TEXT7: '采购合同编号' },
      { optional: true },
    ),
    { sql: 'NUMBERBOX3', label: '付款金额', componenttype: 'numberbox' },
    { sql: 'SELECT2', label: '付款方式', componenttype: 'select', options: PAY_WAYS },
    {
      sql: 'SELECT3',
      label: '发票情况',
      componenttype: 'select',
      options: choices(['已提供发票', '发票后补', '无发票'], 1),
    },
    {
      sql: 'SELECT4',
      label: '发票类型',
      componenttype: 'select',
      options: choices(['收据', '增值税普通发票', '增值税专用发票'], 1),
    },
    { sql: 'SELECT6', label: '是否垫资', componenttype: 'select', options: ADVANCE_FUNDING },
    { sql: 'TEXT15', label: '剩余垫资金额', componenttype: 'ro', computed: true, optional: true },
    { sql: 'TEXTAREA1', label: '付款说明', componenttype: 'textarea', optional: true },
  ],
  // The app reads a line's fields by position.
  lineFields: [
    { sql: 'PAY_INDEX', label: '序号', componenttype: 'text' },
    { sql: 'PRODUCT_NAME', label: '产品名称', componenttype: 'text' },
    { sql: 'PAY_NUM', label: '数量', componenttype: 'numberbox' },
    { sql: 'PRODUCT_TYPE', label: '产品类型', componenttype: 'text' },
    { sql: 'INVOICE_NUM', label: '发票数量', componenttype: 'numberbox' },
    { sql: 'UNIT_PRICE', label: '单价', componenttype: 'numberbox' },
    { sql: 'TOTAL', label: '合计', componenttype: 'ro', computed: true },
    { sql: 'REMARK', label: '备注', componenttype: 'textarea', optional: true },
  ],
  subject: ({ DIALOG_TEXT1, NUMBERBOX3 }) => [DIALOG_TEXT1, yuan(NUMBERBOX3, '付款')],
  complaint: ({ NUMBERBOX3, SELECT6 }) => {
    // Zero and negative amounts are both refused, and this message comes before the one about
    // funding.
    if (!amount(NUMBERBOX3).gt(0)) return '付款金额必须大于0';
    // The value is made text before the strict comparison, so a number would match too. A missing
    // choice becomes 'undefined', which is no option, and is refused like an unknown one.
    return ADVANCE_FUNDING.some(({ value }) => value === String(SELECT6))
      ? undefined
      : '请选择是否垫资！';
  },
  claim: refuseOverFunding,
  // One form pays for one project, so the list has one entry whatever the number of lines. The
  // money is the amount in the head, not a sum of the lines. The project number is trimmed, as in
  // the division payments, so that records of both flows carry it in the same form.
  payments: (form) => [
    {
      num: String(form['DIALOG_TEXT1']).trim(),
      money: form['NUMBERBOX3'],
      type: '项目外采',
      costType: form['IM_SELECT5'],
      budget: 1,
      contract: form['DIALOG_TEXT7'],
      payee: form['DIALOG_TEXT4'],
      bank: form['DIALOG_TEXT5'],
      account: form['DIALOG_TEXT6'],
    },
  ],
  examples: (_day, { company }) => {
    // index picks the project and batch one of its contracts; both must exist, or the
    // destructuring throws. Supplier, bank and contract number come from that one contract, which
    // keeps them consistent.
    const filledIn = (index: number, batch: number, NUMBERBOX3: string) => {
      const { num, name, customer, contracts } = company.projects[index];
      const { num: contract, supplier } = contracts[batch];
      return {
        IM_SELECT5: '0',
        DIALOG_TEXT1: num,
        DIALOG_TEXT10: name,
        DIALOG_TEXT11: customer.name,
        DIALOG_TEXT9: '项目交付一组',
        DIALOG_TEXT2: '刘洋',
        DIALOG_TEXT3: '1004',
        DIALOG_TEXT4: supplier.name,
        DIALOG_TEXT5: supplier.bank,
        DIALOG_TEXT6: supplier.account,
        DIALOG_TEXT7: contract,
        NUMBERBOX3,
        SELECT2: '2',
        SELECT3: '1',
        SELECT4: '3',
        SELECT6: '1',
      };
    };
    // Totals are written by hand here and have to agree with their lines. In the first, 2 ×
    // 12800.5 = 25601. In the second, 12 × 3400 = 40800 and 3 × 32000.3 = 96000.9, together
    // 136800.9.
    return [
      {
        form: { ...filledIn(1, 0, '25601'), TEXTAREA1: '首批设备已到货，验收单见附件。' },
        lines: [
          {
            PAY_INDEX: '1',
            PRODUCT_NAME: '核心交换机',
            PAY_NUM: '2',
            PRODUCT_TYPE: '网络设备',
            INVOICE_NUM: '1',
            UNIT_PRICE: '12800.5',
            TOTAL: 25601,
          },
        ],
        files: { '到货验收单.txt': '到货验收单\n\n核心交换机 2 台，外观完好，通电正常。' },
      },
      {
        form: filledIn(2, 8, '136800.9'),
        lines: [
          {
            PAY_INDEX: '1',
            PRODUCT_NAME: '机柜安装',
            PAY_NUM: '12',
            PRODUCT_TYPE: '施工服务',
            INVOICE_NUM: '1',
            UNIT_PRICE: '3400',
            TOTAL: 40800,
          },
          {
            PAY_INDEX: '2',
            PRODUCT_NAME: '综合布线',
            PAY_NUM: '3',
            PRODUCT_TYPE: '施工服务',
            INVOICE_NUM: '2',
            UNIT_PRICE: '32000.3',
            TOTAL: 96000.9,
            REMARK: '含线缆与配线架',
          },
        ],
      },
    ];
  },
};
