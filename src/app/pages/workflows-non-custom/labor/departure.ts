import { Check } from '../../../models/checks';
import { FieldRight } from '../../../models/flow';

/** The record of a leaving employee, as far as the form reads it. */
export interface Departure {
  h_people_id?: number;
  name?: string;
  employee_no?: string;
  peoplelevel?: string;
  company_name?: string;
  division_name?: string;
  department_name?: string;
  position_name?: string;
  position_id?: number;
  joindate?: string;
  work_address?: string;
  email?: string;

  apply_eparture_date?: string;
  approval_eparture_date?: string;
  real_eparture_date?: string;
  ehr_leavedate?: string;
  ehr_close_account?: string;

  leave_reason?: string;
  /** "0" to "3": whose wish it was. */
  reasons?: string;
  ehr_RESIGN_TYPE?: string;
  ehr_DISMISSAL_TYPE?: string;
  ehr_APPROVE?: string;
  opinion?: string;
  compensation?: string;
  /** "0" when the employee owes money for a training. */
  isdedit?: string;
  dedit?: string;
  treatment?: string;

  ehr_SUGGEST_PERSON_TEXT?: string;
  person?: string;
  personid?: number | '';
  m_warehouse_id?: number;

  [member: string]: unknown;
}

/** The form was redrawn in 2020; older flows keep their layout, and an unknown one shows what both have. */
export type Layout = '0' | '2020' | 'unknown';

/** Who confirms that nothing is left open, by the member that takes the answer. */
export const COUNTERSIGNERS = [
  ['交接人:', 'ehr_HQ_PERSON'],
  ['行政:', 'ehr_HQ_ADMIN'],
  ['IT:', 'ehr_HQ_IT'],
  ['人力:培训协议', 'ehr_HQ_HR_CLASS'],
  ['人力:竞业禁止协议', 'ehr_HQ_HR_AGREEMENT'],
  ['财务:', 'ehr_HQ_FINANCE'],
  ['销售运营（销售类）:', 'ehr_HQ_SALES'],
  ['库房备件归还（MA工程师）:', 'ehr_HQ_MA'],
];

type Demand = Check<Departure>;

const ALWAYS: Demand[] = [
  ['name', '请选择姓名!'],
  ['apply_eparture_date', '请选择申请离职日期!'],
  ['leave_reason', '请填写离职原因!'],
  ['opinion', '请填写对本公司/部门改进意见'],
];

const OLDER: Demand[] = [
  ['m_warehouse_id', '请选择库房信息'],
  ['approval_eparture_date', '请填写批准离职日期'],
  ['real_eparture_date', '请选择实际离职日期'],
  ['reasons', '请选择离职原因选项'],
  ['person', '请选择工作交接人'],
  ['isdedit', '请选择有无培训违约金'],
];

/** Only for those who owe money. */
const PENALTY: Demand[] = [
  [({ isdedit, dedit }) => isdedit !== '0' || dedit, '请填写有约金金额', 'dedit', '违约金金额'],
  [({ isdedit, treatment }) => isdedit !== '0' || treatment, '请填写处理方式', 'treatment'],
];

const NEWER: Demand[] = [
  ['ehr_leavedate', '请选择离职时间(最后一天发薪日)'],
  ['ehr_close_account', '请选择信息账号停止日'],
  ['person', '请选择工作交接人'],
];

const DISMISSAL: Demand[] = [
  ['ehr_DISMISSAL_TYPE', '请选择信辞退原因'],
  ['compensation', '请输入离职补偿金金额'],
];

const RESIGNATION: Demand[] = [
  ['ehr_RESIGN_TYPE', '请选择信辞职原因'],
  ['apply_eparture_date', '请选择申请离职时间', 'applyEpartureDate'],
  ['ehr_SUGGEST_PERSON_TEXT', '请输入建议离职交接人'],
  ['opinion', '请输入对公司发展建议', undefined, '对本公司/部门改进意见'],
  ['ehr_APPROVE', '请选择是否批准离职'],
];

const COUNTERSIGNING = COUNTERSIGNERS.map(([label, member]): Demand => {
  return [member, `请选择${label.replace(/:$/, '')}会签结果`];
});

/** The newer members have columns in capitals. */
export const columnOf = (member: string) =>
  member.startsWith('ehr_') ? member.toUpperCase() : member;

/** What a flow of this layout demands, in the order of the screen. */
export function demands(
  layout: Layout,
  dismissal: boolean,
  right: (column: string) => FieldRight,
): Demand[] {
  if (layout === 'unknown') return [];
  if (layout === '2020') {
    return governed([...NEWER, ...(dismissal ? DISMISSAL : RESIGNATION), ...COUNTERSIGNING]);
  }
  // A dismissal has no date of application.
  const always = ALWAYS.filter(([member]) => !dismissal || member !== 'apply_eparture_date');
  return [...always, ...governed(OLDER), ...(right('isdedit').edit ? PENALTY : [])];
}

/** These count only where the user can fill them in. */
const governed = (rows: Demand[]) =>
  rows.map(([what, text, column = columnOf(String(what)), caption]): Demand => [
    what,
    text,
    column,
    caption,
  ]);
