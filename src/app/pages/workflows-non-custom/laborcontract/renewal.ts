import { Check } from '../../../models/checks';
import { Code } from '../../../models/codes';

/** An employee's contract, and what becomes of it. */
export interface Renewal {
  employeeno?: string;
  peopleName?: string;
  peoplelevel?: Code;
  ehr_COMPANY_TEXT?: string;
  divisionName?: string;
  departmentName?: string;
  ehr_DEPT_03_TEXT?: string;
  ehr_DEPT_04_TEXT?: string;
  positionName?: string;
  joindate?: string;
  seniority?: string;
  ehr_DATE_START?: string;
  ehr_DATE_END?: string;
  idtype?: Code;
  dataStart?: string;
  dataEnd?: string;
  hisInfo?: string;
  /** "Y" or "N": what the superior decides, and what the employee answers. */
  renewal?: string;
  ehr_HQ_EMP?: string;
  /** "0" when all is signed. */
  finished?: Code;
  leftDate?: string;
  leftType?: Code;
}

const DIRECTORS = ['分管副总', '人力资源总监', '总裁/董事长'];

const isSuperior = (node: string) => node.startsWith('上级节点') || DIRECTORS.includes(node);

/** Counts for those who stay, or for those who go. */
const when = (
  renewal: string,
  member: keyof Renewal,
  message: string,
  caption?: string,
): Check<Renewal> => [
  (record) => record.renewal !== renewal || record[member],
  message,
  '',
  caption,
];

const CONFIRMATION = [
  when('Y', 'finished', '请选择是否续签完成!'),
  when('Y', 'idtype', '请选择本期劳动合类型!'),
  when('Y', 'dataStart', '请输入劳动合同期限开始时间!', '本期劳动合同期限'),
  when('Y', 'dataEnd', '请输入劳动合同期限结束时间!', '本期劳动合同期限'),
  when('N', 'leftDate', '请选择计划离职时间!'),
  when('N', 'leftType', '请选择处理结果选择!'),
];

/** What has to be decided at a node; superiors do so also to send the flow back or to ask somebody. */
export function demands(version: string, node: string, approves: boolean): Check<Renewal>[] {
  if (version === '0') {
    if (isSuperior(node)) return [['renewal', '请选择是否续签!']];
    return approves && node === 'HR确认' ? CONFIRMATION : [];
  }
  if (version === '2020') {
    if (isSuperior(node)) return [['renewal', '请选择直接上级是否续签!']];
    if (approves && node === '员工本人') return [['ehr_HQ_EMP', '请选择员工本人是否续签!']];
  }
  return [];
}
