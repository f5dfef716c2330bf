/*
 * Describes the payment of salaries and bonuses, split over divisions. The applicant enters the
 * payment and its shares; finance later adds the paying company and the record number, which
 * filledLater ties to their columns. complaint follows that split by asking for those two values
 * only where the node may edit them, and then compares the shares with the total. For finished
 * examples, settled supplies both values.
 */
import { divisions } from '../../../company/units';
import { sum, totalComplaint, yuan } from '../../../money';
import { choices, named, textOf } from '../../../options';
import { recordsIn } from '../../../records';
import { BEIJING_BRANCH, HEAD_OFFICE } from '../../../seed-accounts';
import { canEdit, type Fields, type RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { PAY_WAYS } from './outsourced-payment';
import { numberComplaint } from './record-number';

const PAYMENTS = choices(['工资', '奖金', '社保公积金', '离职补偿'], 1);

const linesOf = (form: Fields) => recordsIn(form['wFormSalaryBonuspayDes']);

/** Salaries and bonuses, as they are split over the divisions. */
export const salaryPayment: RecordFlow = {
  id: 20,
  key: 'salarybonuspay',
  name: '工资奖金付款申请',
  menu: '财务流程',
  path: 'bonuspay',
  keyField: 'wformSalaryBoouspayId',
  columns: [
    'PAYWAY',
    'PAYCONTENT',
    'pay',
    'PAYAIM',
    'REMARK',
    'trDeptPayDeCount',
    'horgInfo',
    'RECORD_NUM',
  ],
  governs: { trDeptPayDeCount: ['wFormSalaryBonuspayDes', 'pay'], horgInfo: ['companyId'] },
  readonly: true,
  nodes: filledLater({ horgInfo: 'companyId', RECORD_NUM: 'recordNum' }, [
    {
      ...PAGE_APPLICANT,
      editable: ['PAYWAY', 'PAYCONTENT', 'PAYAIM', 'REMARK', 'trDeptPayDeCount'],
      readonly: false,
    },
    approval('部门经理审批', 'manager'),
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['horgInfo', 'RECORD_NUM'],
    }),
  ]),
  // The empty company and the null number count as missing in complaint, which tests for falsy
  // values.
  blank: () => ({
    payway: '',
    paycontent: '',
    pay: 0,
    companyId: '',
    payaim: '',
    remark: '',
    recordNum: null,
    wFormSalaryBonuspayDes: [],
  }),
  reply: () => ({
    payway: named(PAY_WAYS),
    paymentTypes: named(PAYMENTS),
    companys: [HEAD_OFFICE, BEIJING_BRANCH].map(({ ad_org_id, name }) => ({
      h_org_id: ad_org_id,
      name,
    })),
    horgInfos: divisions.map(({ id, name }) => ({ h_org_id: id, fullname: name })),
  }),
  // The form stores only the value of the payment type, so its text is looked up for the subject.
  subject: ({ paycontent, pay }) => [textOf(PAYMENTS, paycontent), yuan(pay)],
  complaint: (form, view) => {
    // Without the test for the right to edit, the applicant could not submit, as the company is
    // left for finance to fill in.
    if (canEdit(view.node, 'horgInfo', form) && !form['companyId']) return '请填写付款公司!';
    // The record number is asked for before the total is compared; the first message found is the
    // one shown.
    return (
      numberComplaint(form, view, 'RECORD_NUM') ??
      totalComplaint(
        linesOf(form).map(({ pay }) => pay),
        form['pay'],
      )
    );
  },
  settled: (_form, _day, { flows }) => ({
    companyId: HEAD_OFFICE.ad_org_id,
    recordNum: flows.recordNumber(20),
  }),
  examples: () => {
    // Each share names its division by index, and the form gets that division's id. pay comes
    // after the spread, so the sum of the shares wins over anything in form: 412680.35 + 538920.6
    // + 702415.8 = 1654016.75.
    const payment = (form: Fields, shares: [division: number, people: number, pay: string][]) => ({
      form: {
        payway: '2',
        ...form,
        pay: sum(shares.map(([, , pay]) => pay)).toNumber(),
        wFormSalaryBonuspayDes: shares.map(([division, people, pay]) => ({
          payaim: divisions[division].id,
          numberPeople: String(people),
          pay,
        })),
      },
    });
    return [
      payment({ paycontent: '1', payaim: '全体员工', remark: '本月工资，按事业部分摊' }, [
        [1, 24, '412680.35'],
        [2, 31, '538920.6'],
        [4, 46, '702415.8'],
      ]),
      payment({ paycontent: '2', payaim: '项目交付一组', remark: '江南地铁项目提前验收奖' }, [
        [2, 9, '45000'],
      ]),
    ];
  },
};
