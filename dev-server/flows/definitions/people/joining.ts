/*
 * Turns a finished joining form into a colleague: hires the person, adds the remaining details,
 * files the personal data, then sets the manager and opens the mailbox. A former record is looked
 * up first, because its id and employee number are carried over.
 */
import { BEIJING_BRANCH, HEAD_OFFICE } from '../../../seed-accounts';
import type { World } from '../../../world';
import type { FlowInstance } from '../../flow';
import { formerEmployee } from './identity';

const shown = (value: unknown): string => String(value ?? '');

/** Whoever has worked here before comes back as the same person. Registering in the app is up to them. */
export function joinCompany({ content: { form } }: FlowInstance, world: World): void {
  const { company } = world;
  const former = formerEmployee(world, form['identification_no']);
  // An unknown `company_id` finds nothing here, and the head office is used instead.
  const employer = [HEAD_OFFICE, BEIJING_BRANCH].find(
    ({ ad_org_id }) => ad_org_id === Number(form['company_id']),
  );
  // Spreading an undefined `former` adds nothing, so only somebody who returns brings an id along.
  const { person } = world.hire({
    username: shown(form['erp_account']),
    name: shown(form['name']) || `${shown(form['lastname'])}${shown(form['firstname'])}`,
    division_name: shown(form['divisioname']),
    positionname: shown(form['positionname']),
    organisations: [employer ?? HEAD_OFFICE],
    password: '',
    devices: [],
    unionid: '',
    ...(former && { h_people_id: former.h_people_id }),
  });
  // An empty department becomes 0 and an unreadable one NaN; `||` turns both into undefined.
  // `joindate` keeps the day without its time.
  Object.assign(person, {
    mobilephone: shown(form['mobilephone']),
    email: shown(form['email']),
    employeeno: former?.employeeno ?? shown(form['employeeno']),
    department_id: Number(form['department_id']) || undefined,
    joindate: shown(form['joindate']).slice(0, 10),
  });
  company.people.files.set(person.h_people_id, {
    lastname: form['lastname'],
    firstname: form['firstname'],
    identification_no: form['identification_no'],
    homephone: form['homephone'] ?? '',
    home_address: form['homeaddrdssname'],
    workAddress: form['workaddrdssname'],
  });
  const manager = company.people.find(Number(form['manager_id']));
  if (manager) company.people.manage(person, manager);
  if (person.email) company.mailboxes.open(person.email);
  // The person is employed again, so the former record has to go, but not before its id and number
  // have been used above.
  if (former) company.formerEmployees.splice(company.formerEmployees.indexOf(former), 1);
}
