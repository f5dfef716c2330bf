/*
 * Defines the flow that pays for an activity after it took place. A new form takes its title from
 * the applicant's latest approved activity; the applicant then lists the costs, the manager
 * approves and finance enters the record number. The sum shown in the subject is worked out from
 * the lines, as the form has no total of its own.
 */
import { lineComplaint, sum, yuan } from '../../../money';
import { textOf } from '../../../options';
import { recordsIn } from '../../../records';
import { END, type Fields, type RecordFlow } from '../../definition';
import { latest } from '../../flow';
import { flowTitle } from '../../inbox';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { ACTIVITIES, clubActivity } from './club-activity';
import { numberComplaint } from './record-number';

const linesOf = (form: Fields) => recordsIn(form['wFormClubPayAppDeList']);

/** What an approved activity has cost. */
export const clubPayment: RecordFlow = {
  id: 19,
  key: 'clubpay',
  name: 'CLUB及部门活动付款申请',
  menu: '财务流程',
  path: 'clubPayApp',
  keyField: 'wformAdvanceFeeId',
  columns: [
    'activityType',
    'wformClubappName',
    'moneyQuarter',
    'activityPeople',
    'RECORD_NUM',
    'trRemimburMark',
  ],
  governs: {
    wformClubappName: ['title2'],
    moneyQuarter: ['moneyQuarterBegin', 'moneyQuarterEnd'],
    trRemimburMark: ['wFormClubPayAppDeList'],
  },
  readonly: true,
  nodes: filledLater({ RECORD_NUM: 'recordNum' }, [
    {
      ...PAGE_APPLICANT,
      editable: ['activityType', 'moneyQuarter', 'activityPeople', 'trRemimburMark'],
      readonly: false,
    },
    approval('部门经理审批', 'manager', { actions: ['submit', 'back', 'zf', 'close_project'] }),
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['moneyQuarter', 'RECORD_NUM'],
    }),
  ]),
  // Of the applicant's own activities that ended in approval, the one reviewed last comes first.
  // Only its title is stored, not its id, so the payment keeps no link to the activity. With no
  // such activity the title is empty.
  blank: (applicant, world) => {
    const [activity] = [...world.flows.instances.values()]
      .filter((flow) => flow.definition === clubActivity && flow.applicant === applicant)
      .filter(({ ended }) => ended === END)
      .sort((one, other) => (latest(one).reviewed < latest(other).reviewed ? 1 : -1));
    return {
      activityType: '',
      title2: activity ? flowTitle(world, activity) : '',
      moneyQuarterBegin: '',
      moneyQuarterEnd: '',
      activityPeople: '',
      recordNum: null,
      wFormClubPayAppDeList: [],
    };
  },
  // Adds up trCost alone, without multiplying by trQty: the first example's 680 and 1985.6 come to
  // 2665.6, although the second line has a quantity of 2.
  subject: (form) => [
    textOf(ACTIVITIES, form['activityType']),
    yuan(sum(linesOf(form).map(({ trCost }) => trCost)), '共'),
  ],
  complaint: (form, view) => {
    if (!form['activityType']) return '请选择活动类型!';
    if (!linesOf(form).length) return '请增加报销明细信息!';
    // Costs are checked before the record number, and "??" moves on to the number only when the
    // lines raise no complaint.
    return (
      lineComplaint(linesOf(form).map(({ trCost }) => trCost)) ??
      numberComplaint(form, view, 'RECORD_NUM')
    );
  },
  // The argument is this flow's own id, as it is in the advance flow.
  settled: (_form, _day, { flows }) => ({ recordNum: flows.recordNumber(19) }),
  examples: (day) => {
    // Negative days put the costs in the past, as the activity is over by then. The amount of 0
    // plays no part in the total.
    const cost = (days: number, activeProject: string, trCost: string, trQty: string) => {
      return { isactive: 'Y', amount: 0, costDate: day(days), activeProject, trCost, trQty };
    };
    return [
      {
        form: {
          activityType: '1',
          moneyQuarterBegin: '1',
          moneyQuarterEnd: '1',
          activityPeople: '部门全体同事，共十四人',
          wFormClubPayAppDeList: [
            cost(-6, '羽毛球场地', '680', '1'),
            cost(-6, '聚餐', '1985.6', '2'),
          ],
        },
      },
      {
        form: {
          activityType: '2',
          moneyQuarterBegin: '2',
          moneyQuarterEnd: '3',
          activityPeople: '报名同事五十八人',
          wFormClubPayAppDeList: [
            cost(-9, '往返大巴', '7200', '1'),
            cost(-9, '酒店住宿', '21460.9', '1'),
            cost(-8, '向导与保险', '2380.35', '2'),
          ],
        },
      },
    ];
  },
};
