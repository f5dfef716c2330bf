import { same } from '../../../models/codes';
import { shownDate } from '../../../models/local-time';
import type { NewHire } from './newHire';

export const FIRST_TIME = '1';
export const COMES_BACK = '2';

/** What the server says of an ID number, by its code; "1" belongs to a former employee. */
export const VERDICTS: Record<string, string> = {
  0: '验证通过!',
  2: '已存在不止一个该身份证件号码,无法进行下一步,必须修改当前身份证件号码',
  3: '此身份证对应一个在职人员,请修改当前身份证件号码',
  4: '此身份证对应多个在职人员,请修改当前身份证件号码,并通知IT部门告知数据异常',
  5: '未知异常,请修改身份证',
  6: '此身份证已提交过入职流程,请修改身份证',
};

const GENDERS: Record<string, string> = { M: '0', 0: '0', F: '1', 1: '1' };

/** What the company still knows of somebody, as it stands behind the code. */
export function formerEmployee(values: string[]): NewHire {
  const [h_people_id, employeeno, lastname, firstname, home_location_id, sex, born] = values;
  const [mobilephone, mobilephone2, homephone, joined, left, homeaddrdssname] = values.slice(7);
  const gender = GENDERS[sex];
  return {
    h_people_id_old: h_people_id,
    h_people_id,
    employeeno,
    lastname,
    firstname,
    ...(gender && { gender }),
    birthday: dayOf(born),
    home_location_id,
    homeaddrdssname,
    mobilephone,
    mobilephone2,
    homephone,
    last_joindate: dayOf(joined),
    last_departure_date: dayOf(left),
    work_status: COMES_BACK,
  };
}

/** Takes all of that back, but the names. The person's id returns to what it was before. */
export function withoutFormer({ h_people_id_old }: NewHire, loaded: NewHire): NewHire {
  const before = loaded.h_people_id ?? '';
  return {
    h_people_id: same(before, h_people_id_old) ? '' : before,
    h_people_id_old: '',
    employeeno: '',
    home_location_id: '',
    homeaddrdssname: '',
    birthday: '',
    mobilephone: '',
    mobilephone2: '',
    homephone: '',
    last_joindate: '',
    last_departure_date: '',
    work_status: FIRST_TIME,
  };
}

/** The day of a date, and nothing for a text that is none. */
const dayOf = (text: string) => /^\d{4}-.+/.exec(shownDate(text))?.[0] ?? '';
