import type { ZudePartInfo } from '../../src/app/models/service/part';
import type {
  Asset,
  Diagnosis,
  EventInfo,
  ServiceProject,
  TicketInfo,
  TicketLogEntry,
  TicketTimes,
} from '../../src/app/models/service/ticket';
import type { Customer } from '../company/customers';
import type { Opportunity } from '../company/opportunities';
import type { Project } from '../company/projects';
import type { Product } from '../products/records';
import type { Account } from '../types';

/** Members that phones read stand in the records as they are sent: `asset`, `eventInfo`, `tktInfo` and others. */
export interface Device {
  id: string;
  product: Product;
  customer: Customer;
  /** Under which it is serviced. */
  project: Project;
  /** How it is covered: a key of `EVENT_STYLES`. */
  cover: string;
  /** The service period has not ended. */
  inService: boolean;
  outsourced: boolean;
  /** Such as "5*9NBD": on working days, by the next one. */
  serviceLevel: string;
  asset: Asset;
  location: ServiceProject;
}

/** A customer's fault case, or an inspection. */
export interface ServiceEvent {
  id: string;
  device: Device;
  openedBy: Account;
  opened: Date;
  closed?: Date;
  /** Opened outside working hours. */
  outOfHours: boolean;
  eventInfo: EventInfo;
  diagInfo?: Diagnosis;
}

export interface Appeal {
  at: Date;
  reason: string;
  /** What the engineer thinks is right. */
  wanted: Partial<TicketInfo>;
}

/** What one engineer does for an event. */
export interface Ticket {
  id: string;
  event: ServiceEvent;
  engineer: Account;
  /** The code of what comes next; nothing once the work has ended. */
  nextOper?: number;
  tktInfo: TicketInfo;
  times: Omit<TicketTimes, 'tktoper'>;
  log: TicketLogEntry[];
  /** Waits for its review. */
  appeal?: Appeal;
  /** The number of the uploaded service report. */
  report?: string;
  /** Why there is none yet. */
  withoutReport?: string;
  /** The papers have been filed by the office. */
  registered: boolean;
}

/** A spare part on its way to an event and back. Those inside it stand in its `partInfo`. */
export interface Part extends ZudePartInfo {
  event: ServiceEvent;
  partInfo: Part[];
}

/** One piece that an engineer asks for. Once it is confirmed, it is a part of its event. */
export interface PartRequest {
  id: string;
  event: ServiceEvent;
  product: Product;
  /** A key of `APPLY_REASONS`; empty as long as nobody has chosen one. */
  reason: string;
  note: string;
  /** The day on which it should be there. */
  expected: string;
  confirmed?: Confirmation;
}

/** Several pieces are confirmed at once. */
export interface Confirmation {
  /** Of the application in the ERP. */
  erpNo: string;
  /** Whether it was the event's first one, its second … */
  round: number;
  address: string;
  /** The company that pays; empty when the engineer had no choice. */
  organisation: string;
}

/** How far the review of points has come, with the codes that phones ask for. */
export type Review = '3' | '4' | '5';

/** A piece of work that an engineer gets points for: a ticket, or what a service request tells. */
export interface Work {
  /** Of the service request; a finished ticket has none. */
  type?: string;
  factor?: string;
  typeName: string;
  factorName: string;
  project?: Project;
  opportunity?: Opportunity;
  customer: string;
  /** Such as "2026-05-04 09:30:00". */
  start: string;
  end: string;
  description: string;
}

export interface Point {
  id: string;
  engineer: Account;
  ticketId: string;
  eventId: string;
  work: Work;
  /** The line of business: MA, PS, MS or 1.5线. Others have none. */
  line: string;
  base: number;
  minus: number;
  review: Review;
  /** What the reviewer says. */
  note: string;
  /** When the work was told. */
  filed: Date;
  /** When the review last changed. */
  updated: Date;
}
