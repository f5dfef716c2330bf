/*
 * Describes the claim for everyday expenses. The page gets the applicant's limits with its first
 * reply, then asks for a record number and for projects. That search takes the first ten
 * characters of the time and keeps projects whose span includes the day, both ends counted;
 * without a time, the empty text sorts before real dates and nothing is found. complaint checks
 * the lines and their total, while refuseOverQuota is attached as the claim.
 */
import { SETTINGS } from '../../../../src/app/settings';
import { lineComplaint, sum, totalComplaint, yuan } from '../../../money';
import { recordsIn } from '../../../records';
import { now } from '../../../time';
import type { Fields, RecordFlow } from '../../definition';
import { refuseOverQuota } from '../../quotas';
import { reimbursementLimits } from '../../reimbursement-limits';
import { APPLICANT, approval } from '../nodes';

const linesOf = (form: Fields) => recordsIn(form['wFormOutlayDetailList']);

/**
 * The step of 总经办 depends on the flag istp being exactly 'Y', not on the amount. The examples
 * carry 'N' and do not meet that condition.
 */
export const reimbursement: RecordFlow = {
  id: 2,
  key: 'cost',
  name: '日常费用报销',
  menu: '财务流程',
  path: 'outlay',
  keyField: 'w_form_outlay_id',
  columns: ['outlay_num', 'istp'],
  nodes: [
    APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('总经理特批', '总经办', { when: ({ istp }) => istp === 'Y' }),
    approval('财务部审核', '财务部'),
  ],
  blank: () => ({}),
  // The limits are worked out for the person who started this instance and for the present moment,
  // not for whoever is looking at the form.
  reply: ({ instance: { applicant } }) => ({
    h_people_id: applicant.h_people_id,
    reimbursementLimitList: reimbursementLimits(applicant, now()),
  }),
  answers: {
    // The number is handed out on request and comes back as part of the form, where subject uses
    // it. The argument is this flow's id.
    outlayNum: ({ world }) => ({ result: 1, outlay_num: world.flows.recordNumber(2) }),
    /** Projects that run on the day of the cost. */
    projectInfo: ({ query: { time = '', name = '' }, world }) =>
      world.company.projects
        .filter(
          ({ from, to, num, name: service, customer }) =>
            from <= time.slice(0, 10) &&
            time.slice(0, 10) <= to &&
            [num, service, customer.name].some((text) => text.includes(name.trim())),
        )
        .map(({ id, num, name: service }) => ({ id, project_num: num, service })),
  },
  subject: ({ money_count, outlay_num }) => [outlay_num, yuan(money_count, '共')],
  complaint: (form) => {
    const amounts = linesOf(form).map(({ outlay_money }) => outlay_money);
    // The total is compared only when the lines raise no complaint of their own.
    return lineComplaint(amounts) ?? totalComplaint(amounts, form['money_count']);
  },
  claim: refuseOverQuota,
  examples: (day, { company }) => {
    // number does two jobs: it picks the project and ends the record number. Two claims with the
    // same number on one day would therefore share an outlay_num. For 2024-05-03 and number 1 it
    // is BX02202405039001. The total is summed from the lines, 86.5 + 428 = 514.5 in the first
    // claim.
    const claim = (number: number, lines: Fields[]) => {
      const { id, num } = company.projects[number];
      return {
        form: {
          ad_client_id: SETTINGS.clientId,
          isactive: 'Y',
          istp: 'N',
          status: 0,
          outlay_num: `BX02${day(0).replaceAll('-', '')}900${number}`,
          money_count: sum(lines.map(({ outlay_money }) => outlay_money)).toNumber(),
          qyt_count: lines.length,
          wFormOutlayDetailList: lines.map((line) => ({
            ad_client_id: SETTINGS.clientId,
            isactive: 'Y',
            type: '0',
            n_locationcode_id: id,
            project_num: num,
            outlay_qty: 1,
            ...line,
          })),
        },
      };
    };
    return [
      claim(1, [
        {
          outlay_date: day(-4),
          outlay_type: '1',
          outlay_money: '86.5',
          description: '往返客户机房的出租车费',
        },
        {
          outlay_date: day(-3),
          outlay_type: '3',
          outlay_money: '428',
          description: '与客户项目组工作餐',
        },
      ]),
      claim(2, [
        { outlay_date: day(-6), outlay_type: '2', outlay_money: '98.6', description: '本月话费' },
        {
          outlay_date: day(-5),
          outlay_type: '4',
          outlay_money: '60',
          description: '晚间割接误餐两次',
        },
      ]),
    ];
  },
};
