/*
 * Defines the flow that pays a bond and stays open until the money is back. Approvals drive it:
 * the manager's books the payment in the company's journal, and that of the payment node books the
 * money's return. The form keeps its own repayment lines beside the journal, and the complaint
 * holds the flow at the return node until paid amount, repayments and application agree. As soon
 * as there are repayment lines, the other nodes open them for correction too.
 */
import { amount, cents, yuan } from '../../../money';
import { choices, named } from '../../../options';
import { now, timeText } from '../../../time';
import type { World } from '../../../world';
import { APPROVE, type Fields, type RecordFlow } from '../../definition';
import type { FlowInstance } from '../../flow';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { PAY_WAYS } from '../payments/outsourced-payment';
import { numberComplaint } from '../payments/record-number';
import { BOND_ANSWERS } from './bond-answers';
import { earlierBond } from './bond-links';
import { BID_BOND, FOR_BID, NUMBER, projectRows, repaid, repayments, RETURN } from './bond-records';

/**
 * The names of these two nodes also decide in `moved` what is booked, so nodes and bookings have
 * to share them.
 */
const MANAGER = '部门经理审批';
const PAYMENT = '财务付款';

const KINDS = choices(['投标保证金', '履约保证金', '质量保证金'], 1);
const COMPANIES = choices(
  ['紫云瓦科技（上海）有限公司', '紫云瓦科技（上海）有限公司北京分公司'],
  1,
);
const RETURNS = choices(['银行转账', '转履约保证金', '转中标服务费'], 1);

/**
 * Open to the applicant, and at the same time the head of the flow's column list: a change here
 * shifts the position of every column after it.
 */
const APPLICATION = [
  'projectNum',
  'customerName',
  'payType',
  'payments',
  'bidBondType',
  'costSum',
  'relateId',
  'payDate',
  'takeBack',
  'selectPayAim',
  'BANKNAME',
  'BANKNO',
  'payDescription',
];
/**
 * Open at the payment node and again at the return node, where the amount is checked against the
 * application.
 */
const PAID = ['isPay', 'realPayDate', 'payAmount'];
/**
 * The right to the repayment lines; the lines themselves are the member `wFormBidBondPayDes`,
 * which this column governs.
 */
const REPAYMENTS = 'trRemimburMark';

/** Whoever holds the flow can correct what has come back. */
const withRepayments = (columns: string[]) => (form: Fields) =>
  repayments(form).length ? [...columns, REPAYMENTS] : columns;

/** The bank pays what was approved, and the customer sends it back in two parts. */
function bank(world: World, flow: FlowInstance, way: 'in' | 'out'): void {
  const { form } = flow.content;
  const { journal } = world.company;
  // A flow that is sent back and approved again passes here twice; each direction is booked only
  // once.
  if (journal.some((entry) => entry.flow === flow.id && entry.way === way)) return;
  const whole = amount(form['costSum']);
  // Only this part is rounded, and the other is what remains, so both add up exactly: 100.01
  // splits into 60.01 and 40.00.
  const first = whole.times(0.6).round(2);
  // Entries go to the front of the journal, so the larger part, added last, stands above the
  // remainder.
  for (const money of way === 'out' ? [whole] : [whole.minus(first), first])
    journal.unshift({
      id: world.nextId(),
      flow: flow.id,
      way,
      party: String(form['payAim']),
      money: cents(money),
      time: timeText(now()),
      note: way === 'out' ? '付保证金' : '退还保证金',
    });
}

/** Security for a bid or a contract: the flow ends when all of the money is back. */
export const bidBond: RecordFlow = {
  id: BID_BOND,
  key: 'bidbondpay',
  name: '投标保证金付款申请',
  menu: '财务流程',
  path: 'bidbondpay',
  keyField: 'wformBidBondPayId',
  columns: [
    ...APPLICATION,
    'OLD_CB_PARTNER_NAME',
    'PAYMENTS',
    ...PAID,
    'assistant',
    'serviceFee',
    REPAYMENTS,
    NUMBER,
  ],
  governs: {
    projectNum: ['projcetNum', 'projectId', 'projectName', 'type'],
    customerName: ['oldCbPartnerName', 'oldCbPartnerId'],
    relateId: ['title', 'wflowTitle'],
    selectPayAim: ['isPersonal', 'payAim', 'cbPartnerId', 'cbankeListId'],
    payAmount: ['diaryId'],
    [REPAYMENTS]: ['wFormBidBondPayDes'],
  },
  nodes: filledLater(
    {
      isPay: 'isPay',
      realPayDate: 'realPayDate',
      payAmount: 'payAmount',
      assistant: 'assistant',
      serviceFee: 'serviceFee',
      [REPAYMENTS]: 'wFormBidBondPayDes',
      [NUMBER]: 'recordNum',
    },
    [
      {
        ...PAGE_APPLICANT,
        editable: withRepayments(APPLICATION),
      },
      approval(MANAGER, 'manager', { editable: withRepayments([]) }),
      approval(PAYMENT, '财务部', {
        actions: ['save', 'submit', 'back', 'zf'],
        editable: withRepayments(PAID),
      }),
      approval(RETURN, '财务部', {
        actions: ['save', 'submit', 'back', 'zf'],
        editable: [...PAID, 'assistant', 'serviceFee', REPAYMENTS],
      }),
      approval('各地财务复审', '财务部', {
        actions: ['save', 'submit', 'back', 'zf'],
        editable: withRepayments([NUMBER]),
      }),
    ],
  ),
  // The empty list of repayments matters: it keeps their column closed for the applicant of a new
  // record.
  blank: () => ({
    projectNum: '',
    projcetNum: '',
    projectId: '',
    type: '',
    oldCbPartnerName: '',
    payType: '',
    payments: '',
    bidBondType: '',
    costSum: '',
    relateId: '',
    title: '',
    payDate: '',
    takeBack: '',
    isPersonal: 'N',
    payAim: '',
    bankName: '',
    bankNo: '',
    payDescription: '',
    isPay: '',
    realPayDate: '',
    payAmount: '',
    assistant: '',
    serviceFee: '',
    recordNum: '',
    wFormBidBondPayDes: [],
  }),
  // Both spellings have to agree, so the second is overwritten with the first whatever was posted
  // under it.
  kept: (posted) => ({ ...posted, projcetNum: posted['projectNum'] }),
  // Suggests the link to an earlier bond and the amount paid for it; both are empty texts where
  // there is none.
  reply: ({ instance }, { world }) => {
    const earlier = earlierBond(world, instance);
    return {
      payways: named(PAY_WAYS),
      paymentCompanys: named(COMPANIES),
      depositTypes: named(KINDS),
      collectionsTypes: named(RETURNS),
      relateId: earlier?.pid ?? '',
      payAmount: earlier?.content.form['payAmount'] ?? '',
    };
  },
  subject: ({ payAim, costSum }) => [payAim, yuan(costSum)],
  complaint: (form, view) => {
    const whole = amount(form['costSum']);
    // Applies at every node, before the checks that belong to a single one.
    if (!whole.gt(0)) return '请填写申请金额!';
    // For a bond of 36800.50, a repayment of 22080.30 alone holds the flow here; another 14720.20
    // lets it go on.
    if (view.node.name === RETURN) {
      // Compares amounts rather than texts, so "36800.5" and "36800.50" are equal.
      if (!amount(form['payAmount']).eq(whole)) return '付款金额必须等于申请金额!';
      if (!repaid(form).eq(whole)) return '申请金额必须等于回款金额!';
    }
    return numberComplaint(form, view, NUMBER);
  },
  moved: (flow, { node, oper }, world) => {
    // Sending back or forwarding books nothing.
    if (oper !== APPROVE) return;
    // The payment is in the journal by the time the flow reaches the payment node.
    if (node === MANAGER) bank(world, flow, 'out');
    if (node !== PAYMENT) return;
    // Likewise, the money's return is booked before anyone works at the return node.
    bank(world, flow, 'in');
    // Fills in a value only where there is none yet; one that was entered stays.
    flow.content.form['serviceFee'] ||= '1';
  },
  answers: BOND_ANSWERS,
  // Paid amount and repayment both repeat the amount applied for, which is what the return node
  // demands.
  settled: ({ costSum }, day, { flows }) => ({
    isPay: '0',
    realPayDate: `${day(3)} 10:00:00`,
    payAmount: costSum,
    assistant: '1',
    serviceFee: '1',
    recordNum: flows.recordNumber(26),
    wFormBidBondPayDes: [{ payDate: day(40), amount: costSum, payment: '1', remark: '未中标退还' }],
  }),
  examples: (day, { company }) => {
    const [deal] = company.opportunities;
    // Takes the fifth row, so the seeded company needs at least that many projects.
    const project = projectRows(company)[4];
    // The customer is found by exact name and has to have an account. Values in `more` come last
    // and win over the common ones.
    const application = (customer: string, more: Fields) => {
      const {
        id,
        name,
        bank: bankName,
        account,
      } = company.customerAccounts.find((one) => one.name === customer)!;
      return {
        form: {
          oldCbPartnerName: name,
          oldCbPartnerId: Number(id),
          payType: '2',
          payments: '1',
          payDate: `${day(3)} 17:00:00`,
          takeBack: `${day(60)} 17:00:00`,
          isPersonal: 'N',
          payAim: name,
          cbPartnerId: Number(id),
          cbankeListId: Number(id),
          bankName,
          bankNo: account,
          ...more,
        },
      };
    };
    // One bond for a bid, which refers to an opportunity by its id, and one for a contract, which
    // refers to it by contract number and to the project by id.
    return [
      application(deal.customer.name, {
        type: 1,
        projectNum: Number(deal.id),
        projcetNum: Number(deal.id),
        projectId: Number(deal.id),
        bidBondType: FOR_BID,
        costSum: deal.bond.toFixed(2),
        payDescription: `${deal.name}投标，标书要求开标前到账`,
      }),
      application(project.bpartnerName, {
        type: 2,
        projectNum: project.contractNum,
        projcetNum: project.contractNum,
        projectId: project.id,
        projectName: project.projectName,
        bidBondType: '2',
        costSum: '36800.50',
        payDescription: `${project.projectName}${project.contractNum}，合同约定履约保证金`,
      }),
    ];
  },
};
