/*
 * Defines the request for a training outside the company, which the manager and then the personnel
 * department approve. `blank` fills the head of the form from the applicant's record and leaves
 * the rest to be typed. Two layouts share the definition, and no stored version tells them apart:
 * `reply` infers it from `deadlineDate`. The personnel department can still change the cost and
 * the remarks on other matters, but not the rest.
 */
import { yuan } from '../../../money';
import { employeeNumber, joined } from '../../../company/people';
import { departmentOf } from '../../../company/units';
import { choices, named } from '../../../options';
import { dayText, now } from '../../../time';
import type { RecordFlow } from '../../definition';
import { PAGE_APPLICANT, approval } from '../nodes';

/**
 * Built once as the module loads and sent with each reply, so nobody may change it in place. The
 * '1' that `blank` sets for `employ_NATURE` is the first of these names.
 */
const EMPLOYMENT = named(choices(['正式员工', '试用期员工', '实习生'], 1));

export const externalTraining: RecordFlow = {
  id: 22,
  key: 'externaltrain',
  name: '外部培训申请',
  menu: '人事流程',
  path: 'externalTrain',
  keyField: 'wformExternaTrainId',
  columns: [
    'projectName',
    'organization',
    'deadlineDate',
    'isTrave',
    'startDate',
    'endDate',
    'pay',
    'course',
    'appReson',
    'people',
    'otherBusiness',
  ],
  governs: { isTrave: ['isCertificate'] },
  nodes: [
    PAGE_APPLICANT,
    approval('部门经理审批', 'manager'),
    approval('人力资源部审核', '人力资源部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: ['pay', 'otherBusiness'],
    }),
  ],
  // Without a manager, `ehr_MANAGER_TEXT` stays undefined. `submitdate` is the day on which the
  // blank form is made, and nothing in this definition moves it on later.
  blank: (applicant, { company }) => ({
    ehr_EMPNO: employeeNumber(applicant),
    ehr_PEOPLE_TEXT: applicant.name,
    ehr_COMPANY_TEXT: applicant.companyname,
    ehr_DEPT_01_TEXT: applicant.division_name,
    ehr_DEPT_02_TEXT: departmentOf(applicant).name,
    ehr_DEPT_03_TEXT: '',
    ehr_POSITION_TEXT: applicant.positionname,
    ehr_MANAGER_TEXT: company.people.holder('manager', applicant)?.name,
    joindate: joined(applicant),
    submitdate: dayText(now()),
    employ_NATURE: '1',
    projectName: '',
    organization: '',
    deadlineDate: '',
    isTrave: '',
    isCertificate: '',
    startDate: '',
    endDate: '',
    pay: '',
    course: '',
    appReson: '',
    people: '',
    otherBusiness: '',
  }),
  // Days come with a blank where others have a time.
  kept: ({ startDate = '', endDate = '', ...form }) => ({
    ...form,
    startDate: String(startDate).trim(),
    endDate: String(endDate).trim(),
  }),
  // The empty text from `blank` counts as missing, so a new form is answered with '2020'. The
  // second example has words in `deadlineDate` and gets '0'.
  reply: ({ instance }) => ({
    // Only the form of earlier years asked for a period in words.
    version: instance.content.form['deadlineDate'] ? '0' : '2020',
    employ_nature_list: EMPLOYMENT,
  }),
  subject: ({ projectName, pay }) => [projectName, yuan(pay, '费用')],
  // One request for each layout: the first leaves out `deadlineDate`, the second gives it and has
  // no `isCertificate`.
  examples: (day) => [
    {
      form: {
        projectName: '网络架构师高级认证班',
        organization: '华信教育培训中心',
        isTrave: '1',
        isCertificate: '0',
        startDate: day(20),
        endDate: day(24),
        pay: '6800',
        course: '园区与数据中心网络设计、排错实验、认证考试',
        appReson: '承接的数据中心项目要求团队持有该认证',
        people: '本人',
        otherBusiness: '',
      },
    },
    {
      form: {
        projectName: '项目管理专业人士考前培训',
        organization: '中科项目管理学院',
        deadlineDate: '周末班，共八个周末',
        isTrave: '1',
        startDate: day(10),
        endDate: day(66),
        pay: '3980',
        course: '项目管理知识体系、模拟考试',
        appReson: '明年起负责交付项目，需要系统学习',
        people: '本人',
        otherBusiness: '考试费自理',
      },
    },
  ],
};
