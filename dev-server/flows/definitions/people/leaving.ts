/*
 * Carries out a departure once its form is there: the leaver is recorded as a former employee, the
 * account is let go, and open work passes to others. Flow entries go to the successor named in the
 * form, while service tickets go to an engineer picked by colleagueOf. The personnel record is
 * read before the account is let go.
 */
import { fullAddress } from '../../../company/addresses';
import { employeeRecord } from '../../../company/employees';
import { formerEmployee } from '../../../company/former-employees';
import { engineersAsked } from '../../../service/selections';
import { now, timeText } from '../../../time';
import type { Account, Person } from '../../../types';
import type { World } from '../../../world';
import { isHeldBy, isOpen, latest, type FlowInstance } from '../../flow';

/** Whoever has left is remembered: a later on-boarding finds them by their ID number. */
export function leaveCompany({ content: { form } }: FlowInstance, world: World): void {
  const { company, flows } = world;
  const { people, mailboxes, addresses } = company;
  const id = Number(form['h_people_id']);
  const account = world.accounts.find(({ person }) => person.h_people_id === id);
  const staysAfterAll = form['ehr_APPROVE'] === 'N';
  // An 'N' means the person stays, so nothing may change. A missing or unknown people id ends here
  // too, as NaN equals no id.
  if (!account || staysAfterAll) return;

  const { person } = account;
  const record = employeeRecord(people, person);
  // Without a recorded name, the first character of the full name serves as the surname and the
  // rest as the given name.
  const { lastname = person.name[0], firstname = person.name.slice(1) } = record;
  const home = addresses.find((address) => fullAddress(address) === record['home_address']);
  company.formerEmployees.push(
    formerEmployee(id, [String(lastname), String(firstname)], String(record['identification_no']), {
      employeeno: String(record['employeeno']),
      home: home?.id,
      mobilephone: person.mobilephone,
      homephone: String(record['homephone']),
      joindate: String(record['joindate']),
      departure: timeText(now()),
    }),
  );
  // The mailbox outlives its owner until somebody deletes it.
  if (mailboxes.isOpen(person.email)) mailboxes.open(person.email);
  world.letGo(account);

  const successor = people.find(Number(form['personid']));
  // Only the latest entry of a flow can be waiting for somebody; earlier ones keep their agent.
  // Without a successor the agent becomes undefined.
  for (const entry of [...flows.instances.values()].map(latest)) {
    if (isOpen(entry) && isHeldBy(entry, person)) entry.agent = successor;
  }
  const colleague = colleagueOf(account, successor, world);
  if (colleague) world.service.tickets.handOver(account, colleague);
}

/** Who goes on with an engineer's tickets: the successor or, if that is none, somebody of the same area and line. */
function colleagueOf(
  account: Account,
  successor: Person | undefined,
  { accounts, service }: World,
): Account | undefined {
  // Only accounts with a support line count as engineers, so a successor without one is passed
  // over in the search below.
  const engineers = accounts.filter((one) => one.supportLine);
  const nearby = engineersAsked(service, [service.areas.ofEngineer(account)]);
  // The successor is matched by object identity, not by id. After that come the same area and
  // line, anybody of the area, then any engineer; undefined means there is none, and the caller
  // leaves the tickets alone.
  return (
    engineers.find(({ person }) => person === successor) ??
    nearby.find((one) => one.supportLine === account.supportLine) ??
    nearby[0] ??
    engineers[0]
  );
}
