/*
 * Turns a Person into the flat record that personnel forms fill in. Some fields are copied, some
 * looked up by department, position or manager, and others computed from h_people_id, so they stay
 * the same at every call.
 */
import type { Fields, Person } from '../types';
import { employeeNumber, joined, type People } from './people';
import { positions } from './positions';
import { companyId, departmentOf } from './units';

/** An employee as the personnel forms take them over: member by member, names as the ERP has them. */
export function employeeRecord(people: People, person: Person): Fields {
  const { h_people_id, name, positionname, mobilephone, email, division_name } = person;
  const { id, division_id, name: departmentname } = departmentOf(person);
  // Eight digits, year, month and day: 123 gives 19730715. The month stays between 1 and 9, which
  // the fixed 0 before it relies on.
  const born = `${1970 + (h_people_id % 30)}0${1 + (h_people_id % 9)}15`;
  // The personnel file is spread last, so what it holds replaces the values above it.
  return {
    h_people_id,
    name,
    employeeno: employeeNumber(person),
    peoplelevel: '1',
    companyname: person.companyname,
    company_id: companyId(person),
    divisionname: division_name,
    division_id,
    departmentname,
    department_id: id,
    ehr_DEPT_03_TEXT: departmentname,
    ehr_DEPT_04_TEXT: '',
    positionname,
    h_position_id: positions.find(({ name }) => name === positionname)?.id ?? 5000,
    joindate: `${joined(person)} 00:00:00`,
    ehr_MANAGER_TEXT: people.holder('manager', person)?.name ?? '',
    mobilephone,
    homephone: `021-5588${h_people_id}`,
    identification_no: `310101${born}${h_people_id}`,
    home_address: `上海市浦东新区锦绣路${h_people_id}弄6号502室`,
    workAddress: '上海市浦东新区张江路1000号',
    email,
    ...people.files.get(h_people_id),
  };
}
