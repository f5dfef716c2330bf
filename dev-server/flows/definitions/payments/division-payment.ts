/*
 * Describes the flow that pays a supplier for a department's costs, spread over project lines. The
 * lines sit in one member of the form, and both the check and the payment records read them
 * through linesOf. complaint compares the lines with the total in the form's head; payments folds
 * them into one record per project, with payee and bank taken from the head. The answers feed the
 * page's pick lists and dialogs, and examples builds filled forms whose totals are derived from
 * their lines.
 */
import { SETTINGS } from '../../../../src/app/settings';
import { COST_TYPES } from '../../../company/projects';
import { departmentOf, departments, isSubsidiary } from '../../../company/units';
import { amount, lineComplaint, sum, totalComplaint, yuan } from '../../../money';
import { choices, named } from '../../../options';
import { recordsIn } from '../../../records';
import type { Fields, RecordFlow } from '../../definition';
import { pickPage } from '../../dialogs';
import { bondRows, payeeRows, projectRows } from '../../money-dialogs';
import { APPLICANT, approval } from '../nodes';
import { PAY_WAYS } from './outsourced-payment';

const linesOf = (form: Fields) => recordsIn(form['wFormDeptPayDeList']);

/** Only the first needs a cost type. */
const EXPENSE_TYPES = choices(['项目费用', '办公费用', '会议培训', '市场推广', '房租物业'], 1);

/**
 * The step of 总经办 depends on the total being strictly above 50000. The first example comes to
 * 4880.65 and stays below, the second with 56000 is above; exactly 50000 would not count.
 */
export const divisionPayment: RecordFlow = {
  id: 7,
  key: 'bapply',
  name: '事业部及中心费用付款流程',
  menu: '财务流程',
  path: 'deptpay',
  keyField: 'w_form_dept_pay_id',
  columns: [],
  nodes: [
    APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('总经理审批', '总经办', { when: ({ pay }) => amount(pay).gt(50000) }),
    approval('财务部付款', '财务部'),
  ],
  // The department id is turned into text so that it equals the h_org_id values that horginfo
  // offers.
  blank: (applicant) => ({
    invoice_title: isSubsidiary(applicant) ? '1' : '0',
    dept_id: String(departmentOf(applicant).id),
  }),
  answers: {
    horginfo: () =>
      departments.map(({ id, division, name }) => ({
        h_org_id: String(id),
        name: `${division}-${name}`,
      })),
    payway: () => named(PAY_WAYS),
    paytype: () => named(COST_TYPES),
    expenseType: () => named(EXPENSE_TYPES),
    payaim: ({ query, world }) => ({
      result: 1,
      ...pickPage(payeeRows(world.company), query),
    }),
    bond: ({ query, world }) => ({ result: 1, ...pickPage(bondRows(world.company), query) }),
    // One filter looks for codes and customers.
    projectInfo: ({ query, world }) => ({
      result: 1,
      ...pickPage(
        projectRows(world.company),
        query,
        ({ title, detail }) => `${title} ${detail[0]}`,
      ),
    }),
  },
  subject: ({ payaim, pay }) => [payaim, yuan(pay)],
  complaint: (form) => {
    const amounts = linesOf(form).map(({ pay }) => pay);
    // An empty list gets its own message before the amounts are looked at.
    if (!amounts.length) return '请填写项目信息';
    // The total is compared only if no single line gives a complaint, so the user gets one message
    // at a time.
    return lineComplaint(amounts) ?? totalComplaint(amounts, form['pay']);
  },
  // Trimmed project numbers are the grouping key, and the filter must trim in the same way or a
  // line would drop out of its group. Two lines for one project with 3680.4 and 1200.25 give one
  // record with money 4880.65. The Set keeps the order in which projects first appear.
  payments: (form) => {
    const lines = linesOf(form);
    return [...new Set(lines.map(({ project_num }) => String(project_num).trim()))].map((num) => ({
      num,
      money: sum(
        lines.filter(({ project_num }) => String(project_num).trim() === num).map(({ pay }) => pay),
      ),
      type: '事业部付款',
      costType: form['cost_type'],
      budget: form['budget'],
      contract: '',
      payee: form['payaim'],
      bank: form['bankname'],
      account: form['bankno'],
    }));
  },
  examples: (day, { company: { projects, suppliers } }) => {
    // Spread order matters: more can replace any default of the head, but not the list, which
    // comes last. Within a line, its own values win over the defaults.
    const payment = (supplier: number, more: Fields, lines: Fields[]) => {
      const { id, name, bank, account } = suppliers[supplier];
      return {
        form: {
          invoice_title: '0',
          dept_id: String(departments[1].id),
          payway: '2',
          is_personal: 'N',
          cb_partner_id: id,
          payaim: name,
          bankname: bank,
          bankno: account,
          predate: `${day(7)} 10:00:00`,
          pay: sum(lines.map(({ pay }) => pay)).toNumber(),
          payinvoice: lines.length,
          ...more,
          wFormDeptPayDeList: lines.map((line) => ({
            ad_clint_id: SETTINGS.clientId,
            isactive: 'Y',
            billdate: day(-2),
            payinvoice: 1,
            ...line,
          })),
        },
      };
    };
    const [common, first] = projects;
    const project = { project_id: first.id, project_num: first.num, project_name: first.name };
    return [
      payment(3, { budget: '1', cost_type: '0', paycontent: '设备运输费' }, [
        { ...project, paytype: '1', pay: '3680.4', remark: '机房搬迁运输' },
        { ...project, paytype: '1', pay: '1200.25', remark: '保险' },
      ]),
      payment(9, { budget: '0', cost_type: '', paycontent: '会议场地' }, [
        { project_id: common.id, project_num: common.num, paytype: '3', pay: '56000' },
      ]),
    ];
  },
};
