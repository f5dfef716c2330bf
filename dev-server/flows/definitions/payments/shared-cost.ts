/*
 * Describes the payment of one cost that several divisions share. The head holds payee, total and
 * possibly one cost type; each line holds a division, its amount and possibly its own type.
 * complaint checks divisions, then types, then the total and last the record number, which finance
 * fills in. The answers give the page its choices and a payee search, and the examples show both
 * ways of stating the cost type.
 */
import { divisions } from '../../../company/units';
import { amount, sum, totalComplaint, yuan } from '../../../money';
import { choices, named } from '../../../options';
import { page } from '../../../paging';
import { recordsIn } from '../../../records';
import type { Fields, RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';
import { numberComplaint } from './record-number';
import { PAY_WAYS } from './outsourced-payment';

const INVOICES = choices(['随单据提供', '付款后提供', '无发票'], 1);
/**
 * These belong to the head's costType, where one type holds for all lines; COST_TYPES below are
 * for the single lines.
 */
const FORMER_COST_TYPES = choices(['公摊费用', '分摊费用'], 1);
const COST_TYPES = choices(['房租物业', '水电通讯', '办公用品', '会议培训', '车辆交通'], 1);

const linesOf = (form: Fields) => recordsIn(form['wFormSharePayAppDeList']);

/** A cost that several divisions bear. */
export const sharedCost: RecordFlow = {
  id: 21,
  key: 'sharepayapp',
  name: '公摊及分摊费用付款申请',
  menu: '财务流程',
  path: 'sharepayapp',
  keyField: 'wformSharePayappId',
  // The first stands for all that the applicant fills in.
  columns: ['PAYMENT', 'RECORD_NUM_NOW'],
  governs: { RECORD_NUM_NOW: ['record_num'] },
  disableFlg: true,
  nodes: [
    {
      ...PAGE_APPLICANT,
      editable: ['PAYMENT'],
      // The number stays hidden from the applicant until there is one, for instance when the form
      // returns after finance has numbered it.
      hidden: ({ record_num }) => (record_num ? [] : ['RECORD_NUM_NOW']),
      disableFlg: false,
    },
    approval('部门经理审批', 'manager', { hidden: ['RECORD_NUM_NOW'] }),
    approval('总经理审批', '总经办', {
      hidden: ['RECORD_NUM_NOW'],
      // Strictly above 50000. The first example adds up to 18600.35 + 24150.2 + 9800.5 = 52551.05
      // and meets this; the second, with 4800.8, does not.
      when: ({ paySum }) => amount(paySum).gt(50000),
    }),
    approval('财务部付款', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['RECORD_NUM_NOW'],
    }),
  ],
  blank: () => ({
    payWay: '',
    payDate: '',
    invoiceDelivery: '',
    costType: '',
    invoice_title: '',
    paySum: 0,
    is_personal: '0',
    payaim: '',
    bankname: '',
    bankno: '',
    remark: '',
    record_num: null,
    wFormSharePayAppDeList: [],
  }),
  answers: {
    queryPayWay: () => named(PAY_WAYS),
    queryInvoiceDelivery: () => named(INVOICES),
    queryCostType: () => named(FORMER_COST_TYPES),
    queryCostTypeDetail: () => named(COST_TYPES),
    // Numbers here, texts in the records.
    queryDivisions: () => divisions.map(({ id: value, name }) => ({ value, name })),
    // Draws from the same numbering as settled, under this flow's id, so both kinds of numbers
    // belong to one series.
    queryRECORD_NUMByID: ({ world }) => ({ result: 1, record_num: world.flows.recordNumber(21) }),
    // A missing or blank name matches every payee. The page gets the bare rows without a total,
    // with bank and account renamed to the members it reads.
    queryPayAimInf: ({ world, query }) => {
      const wanted = (query['name'] ?? '').trim();
      const payees = world.company.payees.filter(({ name }) => name.includes(wanted));
      return page(payees, query).rows.map(({ name, bank: openingbank, account: cardno }) => ({
        name,
        openingbank,
        cardno,
      }));
    },
  },
  subject: ({ payaim, paySum }) => [payaim, yuan(paySum)],
  complaint: (form, view) => {
    const lines = linesOf(form);
    // Every line needs its division. An empty list passes this test and the next, since every is
    // true for no elements, and is left to the comparison of totals.
    if (!lines.every(({ divisionId }) => divisionId)) return '请选择分摊事业部/中心!';
    // A type in the head covers all lines; only without one must each line bring its own.
    if (!form['costType'] && !lines.every(({ costType }) => costType)) return '请选择费用类型!';
    // The number is stored as record_num here, so the member has to be named instead of relying on
    // the default.
    return (
      totalComplaint(
        lines.map(({ pay }) => pay),
        form['paySum'],
      ) ?? numberComplaint(form, view, 'RECORD_NUM_NOW', 'record_num')
    );
  },
  settled: (_form, _day, { flows }) => ({ record_num: flows.recordNumber(21) }),
  examples: (day, { company: { payees } }) => {
    // more follows the defaults and can replace them, while the lines come last and stay as given.
    // payee is an index and must exist, or the destructuring throws.
    const payment = (payee: number, more: Fields, lines: Fields[]) => {
      const { name, bank, account } = payees[payee];
      return {
        form: {
          payWay: '2',
          payDate: day(7),
          invoiceDelivery: '1',
          invoice_title: '0',
          paySum: sum(lines.map(({ pay }) => pay)).toNumber(),
          is_personal: '0',
          payaim: name,
          bankname: bank,
          bankno: account,
          ...more,
          wFormSharePayAppDeList: lines,
        },
      };
    };
    // With costType 0 the spread gets the number 0, which adds no member, so the line carries no
    // type at all. Division ids become text, as the records hold them.
    const share = (division: number, pay: string, remark = '', costType = 0) => ({
      ...(costType && { costType: String(costType) }),
      divisionId: String(divisions[division].id),
      pay,
      remark,
    });
    return [
      payment(24, { remark: '张江办公区本季度物业费，按工位分摊' }, [
        share(1, '18600.35', '二楼东区', 1),
        share(4, '24150.2', '三楼', 1),
        share(2, '9800.5', '二楼西区与库房', 2),
      ]),
      // As they were entered in earlier years: one type for all lines.
      payment(28, { costType: '2', remark: '班车租赁' }, [
        share(1, '3200'),
        share(5, '1600.8', '仓库专线'),
      ]),
    ];
  },
};
