import type { Account, Person } from '../types';
import { seedAddresses } from './addresses';
import { candidate, type Candidate } from './candidates';
import { Contracts } from './contracts';
import { seedCustomers } from './customers';
import { seedFormerEmployees } from './former-employees';
import { formerPayments, type Payment } from './ledger';
import type { BankEntry } from './journal';
import { Mailboxes } from './mailboxes';
import { opportunity, seedOpportunities, type Opportunity } from './opportunities';
import { People } from './people';
import { seedProjects, type Project } from './projects';
import { seedSettlements, type Settlement } from './settlements';
import { seedCustomerAccounts, seedOtherPayees, seedSuppliers } from './suppliers';

/** The one company that all servers tell of. What is approved changes it. */
export class Company {
  readonly people: People;
  readonly formerEmployees = seedFormerEmployees();
  readonly contracts = new Contracts();
  readonly mailboxes: Mailboxes;
  readonly addresses = seedAddresses();
  readonly customers = seedCustomers();
  readonly suppliers = seedSuppliers();
  /** Everybody whom the company pays: suppliers first. */
  readonly payees = [...this.suppliers, ...seedOtherPayees()];
  readonly customerAccounts = seedCustomerAccounts(this.customers);
  /** What went through the company's bank accounts, the latest first. */
  readonly journal: BankEntry[] = [];
  /** The first one stands for costs that belong to no project. */
  readonly projects: Project[];
  readonly opportunities;
  readonly settlements = seedSettlements(this.suppliers);
  /** What has been paid for projects, the latest first. */
  readonly payments: Payment[];

  constructor(accounts: Account[]) {
    this.people = new People(accounts);
    this.mailboxes = new Mailboxes(this.people);
    const sales = this.people.of('销售部');
    this.projects = seedProjects(this.customers, this.suppliers, sales);
    this.opportunities = seedOpportunities(this.customers, sales);
    this.payments = formerPayments(this.projects);
  }

  /** The number that the next project gets. */
  private nextNum = 2101;
  readonly newProjectNum = (): string => `Z${this.nextNum++}`;

  private candidates = 0;
  readonly newCandidate = (): Candidate => candidate(this.candidates++);

  /** What somebody can make a project of; whoever has nothing left finds a new customer's wish. */
  opportunityFor(sales: Person, isTaken: (num: string) => boolean): Opportunity {
    const own = this.opportunities.find((one) => one.sales === sales && !isTaken(one.num));
    if (own) return own;
    const found = opportunity(this.opportunities.length, this.customers, sales);
    this.opportunities.push(found);
    return found;
  }

  project(num: unknown): Project | undefined {
    return this.projects.find((project) => project.num === String(num).trim());
  }

  settlement(num: unknown): Settlement | undefined {
    return this.settlements.find((settlement) => settlement.num === String(num).trim());
  }
}
