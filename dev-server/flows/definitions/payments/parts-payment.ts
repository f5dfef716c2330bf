/*
 * Describes the flow that pays for spare parts on the basis of a settlement. The head takes its
 * number and total from a picked settlement, and the supplier's bank details from a picked payee;
 * the lines say when and at what tax rate the money is paid. The examples are derived from the
 * company's own settlements, so that number, contract, supplier and amounts belong together.
 */
import { settledTotal, settlementCounts } from '../../../company/settlements';
import { yuan } from '../../../money';
import type { CustomFlow } from '../../definition';
import { APPLICANT, approval, picked } from '../nodes';

/**
 * Both payee pickers read the same source. They are split only because name and bank differ in
 * whether they may stay empty.
 */
export const partsPayment: CustomFlow = {
  id: 1023,
  key: 'process1000360',
  name: '备件采购付款流程',
  menu: '财务流程',
  nodes: [APPLICANT, approval('部门经理审批', 'manager'), approval('财务部付款', '财务部')],
  fields: [
    ...picked('settlements', { DIALOG_TEXT2: '结算单号', DIALOG_TEXT3: '付款总金额' }),
    ...picked('partsContracts', { DIALOG_TEXT1: '备件采购合同' }, { optional: true }),
    { sql: 'CHECKBOX1', label: '付款对象为个人', componenttype: 'checkbox', optional: true },
    ...picked('partsPayees', { DIALOG_TEXT4: '付款对象' }),
    // A person's bank is not known here.
    ...picked(
      'partsPayees',
      { DIALOG_TEXT5: '开户行', DIALOG_TEXT6: '银行账号' },
      { optional: true },
    ),
    { sql: 'TEXTAREA1', label: '付款说明', componenttype: 'textarea', optional: true },
  ],
  // The app reads a line's fields by position.
  lineFields: [
    { sql: 'PAY_ID', label: '付款序号', componenttype: 'text' },
    { sql: 'PAY_TIME', label: '付款日期', componenttype: 'date' },
    { sql: 'PAY_CONTENT', label: '付款内容', componenttype: 'text' },
    { sql: 'PAY_NUM', label: '付款金额', componenttype: 'numberbox' },
    {
      sql: 'TAX_RATE',
      label: '税率',
      componenttype: 'select',
      options: ['13', '9', '6', '0'].map((value) => ({ value, text: `${value}%` })),
    },
    { sql: 'UNTAXED_PRICE', label: '未税金额', componenttype: 'numberbox' },
    { sql: 'PAY_NOTE', label: '备注', componenttype: 'textarea', optional: true },
  ],
  subject: ({ DIALOG_TEXT2, DIALOG_TEXT3 }) => [DIALOG_TEXT2, yuan(DIALOG_TEXT3)],
  // At most three examples; with fewer settlements there are simply fewer, and with none the list
  // is empty.
  examples: (day, { company }) =>
    company.settlements.slice(0, 3).map((settlement) => {
      const { num, contract, supplier } = settlement;
      // The text with two decimals fills both the head and the single line, so the two cannot
      // differ. The untaxed price arrives with thousands separators, which have to go before it
      // fits a number field: '1,234.50' becomes '1234.50'.
      const total = settledTotal(settlement).toFixed(2);
      return {
        form: {
          DIALOG_TEXT2: num,
          DIALOG_TEXT3: total,
          DIALOG_TEXT1: contract,
          DIALOG_TEXT4: supplier.name,
          DIALOG_TEXT5: supplier.bank,
          DIALOG_TEXT6: supplier.account,
          TEXTAREA1: '备件已入库，发票已核对。',
        },
        lines: [
          {
            PAY_ID: '1',
            PAY_TIME: day(5),
            PAY_CONTENT: '备件采购款',
            PAY_NUM: total,
            TAX_RATE: '13',
            UNTAXED_PRICE: settlementCounts(settlement).notaxmoney.replaceAll(',', ''),
          },
        ],
      };
    }),
};
