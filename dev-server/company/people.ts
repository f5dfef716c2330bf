import { now } from '../time';
import type { Account, Fields, Person } from '../types';
import type { Division } from './units';

/** First working day: between five and fourteen years back, the same for a person at every start. */
export function joined({ h_people_id, joindate }: Person): string {
  if (joindate) return joindate;
  const year = now().getFullYear() - 5 - (h_people_id % 10);
  const month = 1 + ((h_people_id * 7) % 12);
  return `${year}-${String(month).padStart(2, '0')}-15`;
}

export const employeeNumber = ({ h_people_id, employeeno }: Person): string =>
  employeeno || `ZY${h_people_id}`;

const isManager = ({ positionname }: Person): boolean => /经理|主管|总监/.test(positionname);

/** The applicant, the head of the applicant's division, or the head of a named division. */
export type Holder = 'applicant' | 'manager' | Division;

/** Who works here and who decides on whose flows. Accounts may join at any time. */
export class People {
  private readonly approvers = new Map<number, number>();
  /** Direct managers, of those for whom one was named. */
  private readonly managers = new Map<number, number>();
  /** What the personnel department has put down of somebody beside the usual particulars. */
  readonly files = new Map<number, Fields>();

  constructor(private readonly accounts: Account[]) {}

  get all(): Person[] {
    return this.accounts.filter(({ erp }) => erp).map(({ person }) => person);
  }

  find(id?: number): Person | undefined {
    return this.accounts.find(({ person }) => person.h_people_id === id)?.person;
  }

  of(division: Division): Person[] {
    return this.all.filter(({ division_name }) => division_name === division);
  }

  /** Who leads a division, and who stands above it. */
  managersOf(division = ''): Person[] {
    const managers = this.all.filter(isManager);
    return [...new Set([division, '总经办'])].flatMap((name) =>
      managers.filter(({ division_name }) => division_name === name),
    );
  }

  manage(person: Person, manager: Person): void {
    this.managers.set(person.h_people_id, manager.h_people_id);
  }

  /** From now on one person decides at every node of another's flows. */
  reportTo(applicant: Person, approver: Person): void {
    this.approvers.set(applicant.h_people_id, approver.h_people_id);
  }

  /** Nobody approves their own flow: the general manager steps in, or else the head of finance. */
  holder(holder: Holder, applicant: Person, manager?: Person): Person | undefined {
    if (holder === 'applicant') return applicant;
    const direct = manager ?? this.find(this.managers.get(applicant.h_people_id));
    return (
      this.find(this.approvers.get(applicant.h_people_id)) ??
      (holder === 'manager' && direct !== applicant ? direct : undefined) ??
      this.head(holder === 'manager' ? applicant.division_name : holder, applicant) ??
      this.head('总经办', applicant) ??
      this.head('财务部', applicant)
    );
  }

  /** Who leads a division; nobody where the applicant does. */
  private head(division: string, applicant: Person): Person | undefined {
    const managers = this.all.filter(
      (person) => person.division_name === division && isManager(person),
    );
    const head = managers.find(({ positionname }) => positionname === '部门经理') ?? managers[0];
    return head === applicant ? undefined : head;
  }
}
