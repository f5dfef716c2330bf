import type { Account, Person } from '../types';
import type { Division } from './units';

/** First working day: between five and fourteen years back, the same for a person at every start. */
export function joined({ h_people_id }: Person): string {
  const year = new Date().getFullYear() - 5 - (h_people_id % 10);
  const month = 1 + ((h_people_id * 7) % 12);
  return `${year}-${String(month).padStart(2, '0')}-15`;
}

export const employeeNumber = ({ h_people_id }: Person): string => `ZY${h_people_id}`;

/** The applicant, the head of the applicant's division, or the head of a named division. */
export type Holder = 'applicant' | 'manager' | Division;

/** Who works here and who decides on whose flows. Accounts may join at any time. */
export class People {
  private readonly approvers = new Map<number, number>();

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

  /** From now on one person decides at every node of another's flows. */
  reportTo(applicant: Person, approver: Person): void {
    this.approvers.set(applicant.h_people_id, approver.h_people_id);
  }

  /** Nobody approves their own flow: the general manager steps in, or else the head of finance. */
  holder(holder: Holder, applicant: Person, manager?: Person): Person | undefined {
    if (holder === 'applicant') return applicant;
    return (
      this.find(this.approvers.get(applicant.h_people_id)) ??
      (holder === 'manager' && manager !== applicant ? manager : undefined) ??
      this.head(holder === 'manager' ? applicant.division_name : holder, applicant) ??
      this.head('总经办', applicant) ??
      this.head('财务部', applicant)
    );
  }

  private head(division: string, applicant: Person): Person | undefined {
    const heads = this.all.filter(
      (person) =>
        person.division_name === division &&
        person !== applicant &&
        /经理|主管|总监/.test(person.positionname),
    );
    return heads.find(({ positionname }) => positionname === '部门经理') ?? heads[0];
  }
}
