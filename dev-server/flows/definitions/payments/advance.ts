/*
 * Defines the flow for cash advances. The applicant asks for a sum, managers approve, finance pays
 * it out under a record number and at the last node registers what comes back. The complaint check
 * keeps that last node open until the repayments equal the advance.
 */
import { amount, lineComplaint, sum, yuan } from '../../../money';
import { choices, named, textOf } from '../../../options';
import { recordsIn } from '../../../records';
import { canEdit, type Fields, type RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { numberComplaint } from './record-number';

const KINDS = choices(['差旅暂支', '项目备用金', '采购暂支', '会议活动暂支'], 1);
/**
 * This and REPAYMENTS are names of columns, by which rights are given; the form keeps the values
 * under recordNum and wFormAdvanceFeeDeList.
 */
const NUMBER = 'bao_xiao_dan_hao';
const REPAYMENTS = 'trRemimburMark';

const repayments = (form: Fields) =>
  recordsIn(form['wFormAdvanceFeeDeList']).map((line) => line['amount']);

/** Cash that is paid out first and accounted for later: the flow ends when all of it is back. */
export const advance: RecordFlow = {
  id: 34,
  key: 'advance',
  name: '暂支申请流程',
  menu: '财务流程',
  path: 'advanceFee',
  keyField: 'wformAdvanceFeeId',
  columns: ['amount', 'BRANCHTYPE', 'RETURN_TIME', 'reason', 'areReason', NUMBER, REPAYMENTS],
  governs: { [NUMBER]: ['recordNum'], [REPAYMENTS]: ['wFormAdvanceFeeDeList'] },
  readonly: true,
  nodes: filledLater({ [NUMBER]: 'recordNum', [REPAYMENTS]: 'wFormAdvanceFeeDeList' }, [
    {
      ...PAGE_APPLICANT,
      editable: ['amount', 'BRANCHTYPE', 'RETURN_TIME', 'reason', 'areReason'],
    },
    approval('部门经理审批', 'manager', { actions: ['submit', 'back', 'zf', 'close_project'] }),
    approval('总经理审批', '总经办', { when: ({ returnTime }) => returnTime === '1' }),
    approval('财务部付款', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: [NUMBER],
    }),
    approval('财务部回款登记', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: [REPAYMENTS],
      readonly: false,
    }),
  ]),
  blank: () => ({
    amount: '',
    branchType: '',
    returnTime: '',
    reason: '',
    areReason: '',
    recordNum: null,
    wFormAdvanceFeeDeList: [],
  }),
  reply: () => ({ feeType: named(KINDS) }),
  subject: ({ amount: money, branchType }) => [textOf(KINDS, branchType), yuan(money)],
  complaint: (form, view) => {
    // An empty, zero or negative amount stops here, before anything is compared with it.
    const money = amount(form['amount']);
    if (!money.gt(0)) return '暂支金额不能为空!';
    // Asked only where repayments can be edited, as earlier nodes have none yet. Both sides are
    // rounded to two decimals: for 12500.5, repayments of 12000 and 500.5 pass, and 12500 alone
    // does not.
    if (canEdit(view.node, REPAYMENTS, form) && !sum(repayments(form)).round(2).eq(money.round(2)))
      return '暂支金额与回款合计金额不等，请修改';
    return lineComplaint(repayments(form)) ?? numberComplaint(form, view, NUMBER);
  },
  // One repayment of the full amount, so the settled form meets the equality that complaint asks
  // for.
  settled: ({ amount: money }, day, { flows }) => ({
    recordNum: flows.recordNumber(34),
    wFormAdvanceFeeDeList: [
      { isactive: 'Y', payDate: day(20), amount: money, recordNum: 'PZ20118', remark: '报销冲抵' },
    ],
  }),
  // The two differ in returnTime: '0' passes over the general manager's node, '1' goes through it.
  examples: () => [
    {
      form: {
        amount: '3000',
        branchType: '1',
        returnTime: '0',
        reason: '赴南京现场割接，预支两人住宿与交通费',
        areReason: '',
      },
    },
    {
      form: {
        amount: '12500.5',
        branchType: '2',
        returnTime: '1',
        reason: '驻场项目组三个月的零星耗材',
        areReason: '驻场到项目验收为止，预计三个月后一次结清',
      },
    },
  ],
};
