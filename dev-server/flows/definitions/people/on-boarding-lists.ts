/*
 * Answers the lookups and checks that the on-boarding form makes while it is being filled in.
 * onBoardingAnswers maps each request name to a handler; the paged lists go through found, which
 * filters, pages and reports where the page starts. Each handler renames the rows to the member
 * names of its answer. Address checks and saving share locate, which refuses by throwing, whereas
 * the account and mailbox checks report a problem as result 0.
 */
import { fullAddress, placesOf } from '../../../company/addresses';
import { organisation, unitsBelow } from '../../../company/organisation';
import { cities, counties, provinces } from '../../../company/places';
import { positions } from '../../../company/positions';
import { page, startOf } from '../../../paging';
import { Refusal } from '../../../refusal';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import type { Fields, FlowCall } from '../../definition';
import { identityAnswer } from './identity';

type Query = FlowCall['query'];

/** A page of the rows whose text holds what was searched for. */
function found<Row>(rows: Row[], query: Query, search = '', textOf: (row: Row) => string) {
  // An empty or blank search becomes '', which every text includes, so all rows stay.
  const text = search.trim();
  const matches = rows.filter((row) => textOf(row).includes(text));
  return { ...page(matches, query), postStart: startOf(query) };
}

const nameOf = ({ name }: { name: string }): string => name;

function units({ query }: FlowCall) {
  const below = unitsBelow(Number(query['pid']), query['org_relation_id']);
  // The counts must come from the filtered rows, so they are taken from found and only the rows
  // are rewritten.
  const { rows, ...counts } = found(below, query, query['name'], nameOf);
  return {
    ...counts,
    rows: rows.map(({ id, name, path, relation }) => ({
      h_ORG_ID: id,
      name,
      org_FULL_PATH: path,
      h_RELATION_ID: relation,
    })),
  };
}

/**
 * Appends 01 to the people id, so 1013 becomes '101301'.
 */
const relationOf = ({ h_people_id }: Person): string => `${h_people_id}01`;

/**
 * Looks the unit up by its relation and offers the managers of that unit's division. Unlike the
 * other lists this one is a plain array, without pages or counts.
 */
function managers({ world, query }: FlowCall) {
  const unit = organisation.find(({ relation }) => relation === query['h_org_relation_id']);
  return world.company.people
    .managersOf(unit?.division)
    .filter(({ name }) => name.includes((query['name'] ?? '').trim()))
    .map((person) => ({
      manager_id: person.h_people_id,
      name: person.name,
      h_people_relation_id: relationOf(person),
    }));
}

/** The cities of a province or the counties of a city; both are called cities. */
function placesBelow({ query }: FlowCall) {
  const { c_region_id, c_city_id, name } = query;
  // A city id takes precedence over a province id, as it is the narrower choice. Counties are
  // returned under c_city_id as well, so the caller reads both levels alike.
  const below = c_city_id
    ? counties.filter(({ pid }) => pid === Number(c_city_id))
    : cities.filter(({ pid }) => pid === Number(c_region_id));
  const { rows, ...counts } = found(below, query, name, nameOf);
  return { ...counts, rows: rows.map(({ id, name: own }) => ({ c_city_id: id, name: own })) };
}

function checkAddress({ query: { pro, city, county, avenue = '' } }: FlowCall) {
  // Only the refusal matters here: if locate does not throw, the address is acceptable and its
  // result is dropped.
  locate(pro, city, county, avenue);
  return { result: 1 };
}

/**
 * Checks from the widest part to the narrowest, so the first message names what has to be put
 * right first. The street is trimmed before it is tested, so blanks alone are refused.
 */
function locate(province: unknown, city: unknown, county: unknown, street: unknown) {
  if (!province || !city || !county) throw new Refusal('请选择省、市和区/县');
  const places = placesOf(province, city, county);
  if (!places) throw new Refusal('所选的省、市、区/县不匹配');
  const name = String(street ?? '').trim();
  if (!name) throw new Refusal('请填写街道');
  return { ...places, name };
}

/** The newest address stands first, where whoever added it finds it. */
function saveAddress({ world, body }: FlowCall) {
  const { c_region_id, c_city_id, c_county_id, address1, postal } = body;
  const place = locate(c_region_id, c_city_id, c_county_id, address1);
  const code = String(postal ?? '').trim();
  // The postcode may be left out, but if given it must be exactly six digits: '200000' passes,
  // '20000' does not.
  if (code && !/^\d{6}$/.test(code)) throw new Refusal('邮编应为6位数字');
  const { addresses } = world.company;
  const address = { id: world.nextId(), ...place, postal: code };
  // Duplicates are recognised by the full written address, not by id, since the new address has
  // just been given an id of its own.
  if (addresses.some((one) => fullAddress(one) === fullAddress(address)))
    throw new Refusal('该地址已存在');
  addresses.unshift(address);
  return { result: 1, message: '保存成功' };
}

/** A new account has to be one that nobody signs in with. */
export function accountComplaint(world: World, account: unknown): string | undefined {
  // Trimmed before both tests, so surrounding spaces cannot hide an account that is already taken.
  const name = String(account ?? '').trim();
  // The first character must be a letter; letters, digits and dots may follow, in either case.
  // 'li.na1' passes, '1li' fails, and so does an empty name, which makes the account compulsory
  // wherever this is asked.
  if (!/^[a-z][a-z\d.]*$/i.test(name)) return '账号应以字母开头，只含字母和数字';
  return world.accountNamed(name) ? '该账号已存在' : undefined;
}

function checkAccount({ world, query }: FlowCall) {
  // The same rule is applied again by accessComplaint when the form itself is checked, so both
  // give the same wording.
  const complaint = accountComplaint(world, query['erp_account']);
  return complaint ? { result: 0, message: `：${complaint}` } : { result: 1 };
}

/** 1 stands for a mailbox that is there. */
const checkMailbox = ({ world, query }: FlowCall) =>
  world.company.mailboxes.isOpen((query['EMAIL'] ?? '').trim())
    ? { result: 1 }
    : { result: 0, message: '该邮箱尚未开通，可以使用' };

/** What the on-boarding form chooses from and has checked. */
export const onBoardingAnswers: Record<string, (call: FlowCall) => Fields | Fields[]> = {
  horginfo: units,
  departmentInfo: units,
  managerInfo: managers,
  positionInfo: ({ query }) => {
    const { rows, ...counts } = found(positions, query, query['title'], nameOf);
    return { ...counts, rows: rows.map(({ id, name }) => ({ h_position_id: id, name })) };
  },
  // Further pages are asked for without a name: it must not count.
  initLocationData: ({ world, query }) =>
    found(world.company.addresses, query, query['address'], fullAddress),
  // The c_region_id given out here is what placesBelow expects back when the cities of a province
  // are asked for.
  regionIndex: ({ query }) => {
    const { rows, ...counts } = found(provinces, query, query['name'], nameOf);
    return { ...counts, rows: rows.map(({ id, name }) => ({ c_region_id: id, name })) };
  },
  countyIndex: placesBelow,
  'check/cLocationInfo': checkAddress,
  'save/cLocationInfo': saveAddress,
  'validate/identification_no': ({ world, query }) =>
    identityAnswer(world, query['identification_no']),
  'check/erpAccount': checkAccount,
  'check/checkEmailByPeople': checkMailbox,
};
