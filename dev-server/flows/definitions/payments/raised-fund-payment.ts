/*
 * Describes payments for projects with raised funds, whose content is fixed before the first node.
 * The applicant's node edits nothing, and finance may edit only the record number. That number
 * starts as null, complaint asks for it where the column is editable, and settled supplies one for
 * finished examples. PLANS holds the sample data in short form, and examples expands each plan
 * into a full form.
 */
import { sum, yuan } from '../../../money';
import { choices, named } from '../../../options';
import type { Fields, RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { numberComplaint } from './record-number';

const PROJECTS = choices(['驻场外包服务', '西南区域备件中心', '巡检机器人试点', '培训学院'], 1);
const COSTS = choices(['人员服务费', '设备采购', '场地租赁', '软件授权'], 1);

/** What was applied for, whom it goes to, and the lines: project, cost, amount. */
type Plan = [projectType: number, payee: number, lines: [number, number, string, string][]];

/**
 * payee is an index into the company's payees; -1 means a private person. The numbers in each line
 * are values of PROJECTS and COSTS, in this order.
 */
const PLANS: Plan[] = [
  [29, 2, [[1, 1, '86400', '一季度驻场服务']]],
  [
    30,
    5,
    [
      [2, 3, '36000', '成都备件库半年租金'],
      [2, 2, '128650.4', '货架与防静电设备'],
    ],
  ],
  [31, 9, [[3, 2, '215000.55', '首批两台样机']]],
  [32, -1, [[4, 1, '4800.3', '外聘讲师课酬']]],
];

/** Payments for projects with raised funds. They come filled in from another system: nobody starts one here. */
export const raisedFundPayment: RecordFlow = {
  id: 31,
  key: 'newideaspay',
  name: '项目付款申请',
  path: 'wformraise',
  keyField: 'wformRaisedId',
  columns: ['RECORD_NUM_NOW'],
  governs: { RECORD_NUM_NOW: ['recordNum'] },
  nodes: filledLater({ RECORD_NUM_NOW: 'recordNum' }, [
    { ...PAGE_APPLICANT, editable: [] },
    approval('部门经理审批', 'manager'),
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['RECORD_NUM_NOW'],
    }),
  ]),
  // Both members exist from the start, so the page finds an empty list and an empty number instead
  // of nothing.
  blank: () => ({ recordNum: null, wFormRaisedDes: [] }),
  reply: () => ({
    isTitleShow: '创新业务：',
    projectNameTypes: named(PROJECTS),
    costProjects: named(COSTS),
  }),
  subject: ({ payAim, costSum }) => [payAim, yuan(costSum)],
  // The column is called RECORD_NUM_NOW but the value is stored in recordNum, which is the default
  // member of numberComplaint.
  complaint: (form, view) => numberComplaint(form, view, 'RECORD_NUM_NOW'),
  settled: (_form, _day, { flows }) => ({ recordNum: flows.recordNumber(31) }),
  examples: (day, { company: { payees } }) =>
    PLANS.map(([projectType, payee, lines]) => {
      // Index -1 yields undefined, so PERSON steps in with an empty bank, and isPersonal below
      // becomes '1' for the same reason. PERSON is declared further down, which works because this
      // runs only when examples is called.
      const { name: payAim, bank: bankName, account: bankNo } = payees[payee] ?? PERSON;
      return {
        form: {
          projectType,
          payAim,
          isPersonal: payee < 0 ? '1' : '0',
          bankName,
          bankNo,
          costSum: sum(lines.map(([, , money]) => money)).toNumber(),
          wFormRaisedDes: lines.map(([project, cost, amount, remark]): Fields => ({
            dataProjectName: String(project),
            dataCostProject: String(cost),
            payDate: `${day(5)} 00:00:00`,
            remark,
            amount,
          })),
        },
      };
    }),
};

/** A private payee's bank is asked for elsewhere. */
const PERSON = { name: '沈知行', bank: '', account: '' };
