/*
 * Takes the question of a further labour contract from a form filled with the employee's data to
 * the contract that follows. The form's `version`, read through `isNewer`, decides which nodes
 * take part, who may edit the period and whose agreement counts, so changing it under way would
 * change the route. `complaint` asks only for what the current node can edit. At the end `renew`
 * writes the period into the company's contracts, provided that the right people have agreed.
 */
import { employeeRecord } from '../../../company/employees';
import { joined } from '../../../company/people';
import { departmentOf } from '../../../company/units';
import { choices, counted, named } from '../../../options';
import { now } from '../../../time';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { canEdit, type Fields, type FlowNode, type RecordFlow } from '../../definition';
import type { FlowInstance, FlowView } from '../../flow';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';

/** Earlier flows end with the personnel department, newer ones with the employee's own answer. */
const OLDER = '0';
const NEWER = '2020';
/**
 * Anything but the exact text '2020' counts as older, a missing version and the number 2020
 * included.
 */
const isNewer = ({ version }: Fields): boolean => version === NEWER;

const CONFIRMATION = 'HR确认';
/**
 * `renew` takes these apart by position as type, start and end, so their order matters.
 */
const PERIOD = ['idtype', 'dataStart', 'dataEnd'];

const DOES: Pick<FlowNode, 'actions'> = { actions: ['save', 'submit', 'back', 'zf'] };

/**
 * The manager and the personnel director are asked in both layouts. The last two nodes have
 * opposite conditions, so exactly one of them takes part: `CONFIRMATION` for an older form, the
 * employee for a newer one.
 */
const NODES: FlowNode[] = [
  { ...PAGE_APPLICANT, editable: [] },
  approval('上级节点', 'manager', { ...DOES, editable: ['renewal'] }),
  approval('人力资源总监', '人力资源部', {
    ...DOES,
    // A newer form skips `CONFIRMATION`, where older ones get their period, so the period has to
    // be open here instead.
    editable: (form) => (isNewer(form) ? ['renewal', ...PERIOD] : ['renewal']),
  }),
  approval(CONFIRMATION, '人力资源部', {
    ...DOES,
    editable: ['finished', ...PERIOD, 'leftDate', 'leftType'],
    when: (form) => !isNewer(form),
  }),
  approval('员工本人', 'applicant', { editable: ['EHR_HQ_EMP'], when: isNewer }),
];

/** The period of the contract that is to follow. */
function periodComplaint({ dataStart, dataEnd, ehr_DATE_END }: Fields): string | undefined {
  if (!dataStart || !dataEnd) return '请填写续签合同的开始和终止时间';
  // Days written as 'YYYY-MM-DD' can be compared as text. After a contract that ends on
  // 2025-12-31, a start on that same day is refused and 2026-01-01 is accepted.
  if (String(dataStart) <= String(ehr_DATE_END))
    return `续签合同应在本期合同终止(${ehr_DATE_END})后开始`;
  return String(dataStart) < String(dataEnd) ? undefined : '续签合同终止时间应晚于开始时间';
}

function complaint(form: Fields, { node }: FlowView): string | undefined {
  // The form is passed along because `editable` can depend on it, as it does at the personnel
  // director's node.
  const opens = (column: string) => canEdit(node, column, form);
  if (opens('renewal') && !form['renewal']) return '请选择是否续签';
  // The column is spelled `EHR_HQ_EMP` but the form's member `ehr_HQ_EMP`; each has to be used in
  // its own place.
  if (opens('EHR_HQ_EMP') && !form['ehr_HQ_EMP']) return '请选择员工本人是否续签!';
  // With 'Y' the method ends here, so nobody is asked for a leaving date when the contract goes
  // on. The period is checked just where it can be edited; elsewhere it is taken as it stands.
  if (form['renewal'] === 'Y') return opens('dataStart') ? periodComplaint(form) : undefined;
  return opens('leftDate') && !(form['leftDate'] && form['leftType'])
    ? '请填写计划离职时间和处理结果'
    : undefined;
}

/** Only what all have agreed to is signed. */
function renew({ applicant, content: { form } }: FlowInstance, { company }: World): void {
  // The employee's 'Y' counts in the newer layout, and `finished` in the older one, where '0' is
  // the value that means agreement. Without it, or without 'Y' for `renewal`, the present contract
  // stays untouched.
  const agreed = isNewer(form) ? form['ehr_HQ_EMP'] === 'Y' : form['finished'] === '0';
  if (form['renewal'] !== 'Y' || !agreed) return;
  const [type, start, end] = PERIOD.map((member) => String(form[member]));
  company.contracts.renew(applicant, { type, start, end });
}

/**
 * The end of the present contract goes into `ehr_DATE_END`, which `periodComplaint` later compares
 * with the new start. The months of service are split into years and a rest: 40 of them read
 * 3年4个月.
 */
function blank(applicant: Person, { company }: World): Fields {
  const { people, contracts } = company;
  const { type, start, end, past } = contracts.of(applicant);
  const months = monthsSince(joined(applicant));
  return {
    version: NEWER,
    h_people_id: applicant.h_people_id,
    employeeno: employeeRecord(people, applicant)['employeeno'],
    peopleName: applicant.name,
    peoplelevel: '1',
    ehr_COMPANY_TEXT: applicant.companyname,
    divisionName: applicant.division_name,
    departmentName: departmentOf(applicant).name,
    ehr_DEPT_03_TEXT: '',
    ehr_DEPT_04_TEXT: '',
    positionName: applicant.positionname,
    joindate: joined(applicant),
    seniority: `${Math.floor(months / 12)}年${months % 12}个月`,
    ehr_DATE_START: start,
    ehr_DATE_END: end,
    idtype: type,
    dataStart: '',
    dataEnd: '',
    hisInfo: past,
    renewal: '',
    ehr_HQ_EMP: '',
    finished: '',
    leftDate: '',
    leftType: '',
  };
}

function monthsSince(day: string): number {
  const [year, month] = day.split('-').map(Number);
  const today = now();
  // Only year and month count, not the day. `getMonth` starts at 0, hence the 1: from November
  // 2022 to March 2025 it is 3 * 12 + 2 + 1 - 11 = 28. A day in a later month gives 0 instead of a
  // negative number.
  return Math.max(0, (today.getFullYear() - year) * 12 + today.getMonth() + 1 - month);
}

/** Decides whether an employee stays when the labour contract ends. */
export const contractRenewal: RecordFlow = {
  id: 53,
  key: 'laborcontract',
  name: '劳动合同续签流程',
  menu: '人事流程',
  path: 'laborContract',
  keyField: 'wformLaborContractId',
  columns: [
    'employeeno',
    'peopleName',
    'peoplelevel',
    'EHR_COMPANY_TEXT',
    'divisionName',
    'departmentName',
    'EHR_DEPT_03_TEXT',
    'EHR_DEPT_04_TEXT',
    'positionName',
    'joindate',
    'seniority',
    'EHR_DATE_START',
    'EHR_DATE_END',
    ...PERIOD,
    'hisInfo',
    'renewal',
    'EHR_HQ_EMP',
    'finished',
    'leftDate',
    'leftType',
  ],
  nodes: filledLater(
    {
      ...{ dataStart: 'dataStart', dataEnd: 'dataEnd', renewal: 'renewal' },
      ...{ EHR_HQ_EMP: 'ehr_HQ_EMP', finished: 'finished' },
      ...{ leftDate: 'leftDate', leftType: 'leftType' },
    },
    NODES,
  ),
  blank,
  reply: ({ instance }) => ({
    version: instance.content.form['version'],
    peopleLevelList: named(choices(['正式员工', '试用期员工', '实习生'], 1)),
    leftTypeList: named(choices(['合同到期终止', '协商解除', '转为劳务协议'], 1)),
  }),
  subject: ({ peopleName, ehr_DATE_END }) => [peopleName, counted(ehr_DATE_END, '到期')],
  complaint,
  approved: renew,
  // The new contract covers the three calendar years after the present one: an end in 2025 leads
  // to 2026-01-01 up to 2028-12-31. Both forms of agreement are set, so `renew` accepts the result
  // in either layout. The `!` relies on `h_people_id` belonging to a present employee.
  settled: ({ h_people_id }, _day, { company: { contracts, people } }) => {
    const year = Number(contracts.of(people.find(Number(h_people_id))!).end.slice(0, 4));
    return {
      ...{ renewal: 'Y', ehr_HQ_EMP: 'Y', finished: '0' },
      ...{ idtype: '2', dataStart: `${year + 1}-01-01`, dataEnd: `${year + 3}-12-31` },
    };
  },
  examples: (_day, world, applicant) => {
    const own = blank(applicant, world);
    // The older layout has one row for the period: first the present one, then what follows.
    const { ehr_DATE_START: dataStart, ehr_DATE_END: dataEnd } = own;
    return [{ form: own }, { form: { ...own, version: OLDER, dataStart, dataEnd } }];
  },
};
