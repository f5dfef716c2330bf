/*
 * Tells from an ID number whether somebody may join: unknown, employed before, employed now, or
 * already on the way in. `codeOf` decides, and two callers put its code to use: `identityAnswer`
 * sends it to the form, with the old record of a returning person, and `identityComplaint` turns
 * it into a message. Numbers are compared exactly, so they have to go through `identityNumber`
 * before they get here or are stored.
 */
import { fullAddress } from '../../../company/addresses';
import { employeeRecord } from '../../../company/employees';
import type { FormerEmployee } from '../../../company/former-employees';
import type { World } from '../../../world';
import type { Fields } from '../../definition';
import { isClaimed, type FlowInstance } from '../../flow';

export const ON_BOARDING = 'employee';

/** What an ID number says about somebody who is to join; the form knows these codes. */
export const NEW = '0';
const FORMER = '1';
const SEVERAL_FORMER = '2';
const EMPLOYED = '3';
const SEVERAL_EMPLOYED = '4';
const DAMAGED = '5';
const JOINING = '6';

/**
 * `NEW` and `FORMER` are left out on purpose of the lookup: they give undefined, which means that
 * nothing stands in the way.
 */
const REFUSALS: Record<string, string> = {
  [SEVERAL_FORMER]: '该身份证号码对应多名离职人员，请联系人力资源部',
  [EMPLOYED]: '该身份证号码对应一名在职人员',
  [SEVERAL_EMPLOYED]: '该身份证号码对应多名在职人员，请联系信息部',
  [DAMAGED]: '该人员的离职档案不完整，请联系人力资源部',
  [JOINING]: '该身份证号码已提交过入职流程',
};

export const formerEmployee = (world: World, number: unknown): FormerEmployee | undefined =>
  world.company.formerEmployees.find((one) => one.identification_no === number);

/** The others who are on their way into the company. */
export const joining = ({ flows }: World, own?: FlowInstance): Fields[] =>
  [...flows.instances.values()]
    .filter((flow) => flow !== own && flow.definition.key === ON_BOARDING)
    .filter((flow) => !flow.ended && isClaimed(flow))
    .map(({ content }) => content.form);

/**
 * The first match wins: present employees, then flows under way, then former employees. `own`
 * takes the flow under check out of the search, or it would find its own number and report
 * `JOINING`.
 */
function codeOf(world: World, number: string, own?: FlowInstance): string {
  const { people, formerEmployees } = world.company;
  const employed = people.all.filter(
    (person) => employeeRecord(people, person)['identification_no'] === number,
  );
  if (employed.length) return employed.length > 1 ? SEVERAL_EMPLOYED : EMPLOYED;
  if (joining(world, own).some((form) => form['identification_no'] === number)) return JOINING;
  const former = formerEmployees.filter((one) => one.identification_no === number);
  if (former.length > 1) return SEVERAL_FORMER;
  if (!former.length) return NEW;
  // A single former record without a departure counts as damaged, so `FORMER` promises both one
  // match and a departure.
  return former[0].departure ? FORMER : DAMAGED;
}

/** Numbers are typed and pasted with blanks, and with a small x. */
export const identityNumber = (text: unknown): string =>
  String(text ?? '')
    .trim()
    .toUpperCase();

/**
 * Looks at the shape alone: 17 digits, then a digit or a capital X. A small x passes only after
 * `identityNumber`.
 */
const isNumber = (text: string): boolean => /^\d{17}[\dX]$/.test(text);

/** The code, and behind it everything known of whoever comes back. */
export function identityAnswer(world: World, given: unknown): Fields {
  const number = identityNumber(given);
  // `result` is 1 in each answer; the text in front of the first '|' tells an error from a code.
  if (!isNumber(number)) return { result: 1, message: 'error|身份证号码应为18位' };
  const code = codeOf(world, number);
  if (code !== FORMER) return { result: 1, message: code };
  const one = formerEmployee(world, number)!;
  const home = world.company.addresses.find(({ id }) => id === one.home);
  // The order is part of the answer: fourteen values, the code first and the address in words
  // last. `join` writes null and undefined as nothing, so a gap does not shift the values behind
  // it.
  const values = [
    code,
    one.h_people_id,
    one.employeeno,
    one.lastname,
    one.firstname,
    one.home,
    one.gender,
    one.birthday,
    one.mobilephone,
    one.mobilephone2,
    one.homephone,
    one.joindate,
    one.departure,
    home ? fullAddress(home) : '',
  ];
  return { result: 1, message: values.join('|') };
}

/** Why somebody with this number cannot join. */
export const identityComplaint = (
  world: World,
  number: string,
  own: FlowInstance,
): string | undefined =>
  isNumber(number) ? REFUSALS[codeOf(world, number, own)] : '身份证号码应为18位';
