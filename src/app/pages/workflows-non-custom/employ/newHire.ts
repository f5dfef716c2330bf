import { beginsWithAmount } from '../../../models/amounts';
import { Check } from '../../../models/checks';
import { Code, same } from '../../../models/codes';

/** The record of somebody who is to join, as far as the form reads it. */
export interface NewHire {
  W_FORM_PEOPLE_ID?: Code;
  lastname?: string;
  firstname?: string;
  identification_no?: string;
  homeaddrdssname?: string;
  home_location_id?: Code;
  /** "0" a man, "1" a woman. */
  gender?: Code;
  birthday?: string;
  mobilephone?: string;
  mobilephone2?: string;
  homephone?: string;
  english_name?: string;

  edu_type?: Code;
  edu_name?: string;
  edu_profession?: string;
  edu_end_date?: string;

  employeeno?: string;
  joindate?: string;
  companyname?: string;
  company_id?: Code;
  divisioname?: string;
  division_id?: Code;
  departmentname?: string;
  department_id?: Code;
  /** Of the unit that was chosen last. */
  h_org_relation_id?: Code;
  org_FULL_PATH?: string;
  positionname?: string;
  h_position_id?: Code;
  managername?: string;
  manager_id?: Code;
  manager_relation_id?: Code;
  wform_report_type?: Code;
  workaddrdssname?: string;
  c_location_id?: Code;
  m_list?: string;
  wform_post_properties?: Code;
  employ_nature?: Code;
  officephone?: string;
  meal?: string;
  trafficprobation?: string;
  commuformal?: string;
  traffic_subsidies?: number | string;
  traffic_subsidies_after?: number | string;
  workdate?: string;
  yidonglingpai?: string;
  /** "1" joins for the first time, "2" comes back. */
  work_status?: Code;
  /** Who comes back, and who that was. */
  h_people_id?: Code;
  h_people_id_old?: Code;
  last_joindate?: string;
  last_departure_date?: string;
  positive_date?: string;
  business_ownership?: Code;

  is_computer_equipment?: Code;
  hrcheck?: string;
  finacheck?: string;
  other_equipment?: string;
  itcheck?: string;
  iserp?: string;
  erp_account?: string;
  isemail?: string;
  email?: string;

  zude_ACCOUNT?: string;
  station_NUMBER?: string;
  landline?: string;

  [member: string]: unknown;
}

/** What has to be known of the education depends on the employment: all of it for staff, the school for trainees. */
export function requiredEducation({ employ_nature }: NewHire) {
  const staff = same(employ_nature, '1');
  return { edu_type: staff, edu_name: staff || same(employ_nature, '3') };
}

export const OLDER_CHECKS: Check<NewHire>[] = [
  ['lastname', '请填写姓名!'],
  ['firstname', '请填写名!'],
  ['company_id', '请选择公司!', '', '所在公司'],
  ['division_id', '请选择所在事业部!'],
  ['h_position_id', '请选择岗位!'],
  ['manager_id', '请选择上级经理!'],
  ['trafficprobation', '请填写手机通讯费试用期标准', 'TRAFFICPROBATION'],
  ['commuformal', '请填写手机通讯费转正后标准', 'COMMUFORMAL'],
  [
    ({ traffic_subsidies }) => beginsWithAmount(traffic_subsidies),
    '请填写车辆运行费试用期标准',
    'TRAFFIC_SUBSIDIES',
  ],
  [
    ({ traffic_subsidies_after }) => beginsWithAmount(traffic_subsidies_after),
    '请填写车辆运行费转正后标准',
    'TRAFFIC_SUBSIDIES_AFTER',
  ],
  ['yidonglingpai', '请填写移动令牌条形码标号', 'YIDONGLINGPAI'],
  ['positive_date', '请选择转正日期', 'POSITIVE_DATE'],
  ['identification_no', '请填写身份证号', 'IDENTIFICATION_NO'],
  ['home_location_id', '请选择家庭住址', 'HOME_LOCATION_ID'],
  ['gender', '请选择性别', 'GENDER'],
  ['birthday', '请选择生日', 'BIRTHDAY'],
  ['mobilephone', '请填写手机1', 'MOBILEPHONE'],
  ['english_name', '请填写英文名', 'ENGLISH_NAME'],
  ['joindate', '请选择入职日期', 'JOINDATE'],
  // The column that shows the row, not the one that opens it.
  ['wform_report_type', '请选择汇报关系', 'WFORM_REPORT_TYPE'],
  ['c_location_id', '请选择工作地址', 'HOME_LOCATION_ID'],
  ['m_list', '请选择邮件组', 'M_LIST'],
  ['is_computer_equipment', '请选择电脑设备', 'IS_COMPUTER_EQUIPMENT'],
  ['meal', '请填写员工餐补标准', 'MEAL'],
  ['erp_account', '请填写ERP账号', 'ISERP'],
  [(hire) => hire.edu_type || !requiredEducation(hire).edu_type, '请选择最高学历', 'EDU_EDIT'],
  [(hire) => hire.edu_end_date || !requiredEducation(hire).edu_type, '请选择毕业时间', 'EDU_EDIT'],
  [(hire) => hire.edu_name || !requiredEducation(hire).edu_name, '请输入毕业学校', 'EDU_EDIT'],
  [
    (hire) => hire.edu_profession || !requiredEducation(hire).edu_name,
    '请输入毕业专业',
    'EDU_EDIT',
  ],
];

export const NEWER_CHECKS: Check<NewHire>[] = [
  ['station_NUMBER', '请输工位号', 'STATION_NUMBER', '准备工位，工位号'],
  ['landline', '请输座机号', 'LANDLINE', '准备座机，座机号码'],
  ['email', '请输EMAIL', 'EMAIL', '开通邮箱,邮箱地址'],
  ['erp_account', '请输ERP账号', 'ERP_ACCOUNT'],
];
