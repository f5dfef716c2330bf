/*
 * Sets up the in-memory service records and binds the HTTP routes to them. The constructor first
 * creates the stores, handing earlier ones to those that depend on them, and then lets the seed
 * functions fill them. The route builders take the whole world and are mounted on the same root,
 * so where two of them match a path, the one registered first answers first.
 */
import { Hono } from 'hono';
import type { Products } from '../products/master';
import type { Account, ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { Areas } from './areas';
import { PartRequests } from './part-requests';
import { seedContacts } from './contacts';
import { ticketControl } from './control';
import { seedDevices } from './devices';
import { Events } from './events';
import { Parts } from './parts';
import { Points } from './points';
import { applicationRoutes } from './routes-applications';
import { eventRoutes } from './routes-events';
import { operationRoutes } from './routes-operations';
import { partTreeRoutes } from './routes-part-tree';
import { partRoutes } from './routes-parts';
import { pointRoutes } from './routes-points';
import { ticketRoutes } from './routes-tickets';
import { Feedbacks } from './feedback';
import { companyReports } from './report-company';
import { faultReports } from './report-faults';
import { feedbackReports } from './report-feedback';
import { inspectionReports } from './report-inspections';
import { paperReports } from './report-papers';
import { pendingReports } from './report-pending';
import { pointReports } from './report-points';
import { profitReports } from './report-profit';
import { requestReports } from './report-requests';
import { ticketReports } from './report-tickets';
import { transitReports } from './report-transit';
import { seedFeedback } from './seed-feedback';
import { seedParts } from './seed-parts';
import { seedPoints } from './seed-points';
import { seedSupport, seedTickets } from './seed-tickets';
import { Tickets } from './tickets';

/** Devices in service, with their events, tickets and parts: one set of records behind every address. */
export class ServiceWorld {
  /**
   * The same array as the world's, not a copy.
   */
  readonly accounts: Account[];
  readonly catalogue: Products;
  readonly areas: Areas;
  readonly devices;
  readonly contacts;
  readonly events: Events;
  readonly points: Points;
  readonly tickets: Tickets;
  readonly parts: Parts;
  readonly partRequests: PartRequests;
  /** On projects that were approved specially, and monthly on those that are not accepted yet. */
  readonly feedbacks: Feedbacks;
  /**
   * A second store of the same class, so that neither list shows the other's entries. Their ids
   * still come from one counter.
   */
  readonly acceptances: Feedbacks;

  /**
   * Reads these four members at once, so the world must have them before it creates its service.
   * `nextId` is taken off the world and called without it, so it must not rely on `this`.
   */
  constructor({ accounts, company, nextId, products }: World) {
    this.accounts = accounts;
    this.catalogue = products;
    this.areas = new Areas(nextId, company);
    // Needs at least one machine, because the seeds pick theirs by index modulo the number of
    // machines.
    this.devices = seedDevices(company, this.catalogue.machines);
    this.contacts = seedContacts(company.customers);
    // Opening an event looks up the customer's contact, so the contacts have to exist by now.
    this.events = new Events(nextId, this.contacts);
    this.points = new Points(nextId, company);
    // Takes the events and points made above. Moving it up would hand it undefined.
    this.tickets = new Tickets(nextId, this.events, this.points);
    this.parts = new Parts(nextId, this.catalogue);
    // Comes after tickets and parts: it checks tickets to see who may apply, and turns confirmed
    // requests into parts.
    this.partRequests = new PartRequests(nextId, this.catalogue, this.tickets, this.parts);
    this.feedbacks = new Feedbacks(nextId);
    this.acceptances = new Feedbacks(nextId);
    // The seeds get the whole object, so they may run only when every store is assigned. A part
    // can't be added without its event, hence tickets before parts.
    seedTickets(this);
    seedParts(this);
    seedSupport(this);
    seedPoints(this, company);
    seedFeedback(this, company);
  }
}

/** Paths of the ticket server below /api/v1. */
export const serviceRoutes = (world: World): ServerApp =>
  new Hono<ServerEnv>()
    .route('/', ticketRoutes(world))
    .route('/', operationRoutes(world))
    .route('/', eventRoutes(world))
    .route('/', pointRoutes(world))
    .route('/', partTreeRoutes(world))
    .route('/', applicationRoutes(world))
    .route('/', partRoutes(world))
    .route('/', requestReports(world))
    .route('/', ticketReports(world))
    .route('/', companyReports(world))
    .route('/', faultReports(world))
    .route('/', pendingReports(world))
    .route('/', feedbackReports(world))
    .route('/', transitReports(world))
    .route('/', inspectionReports(world))
    .route('/', paperReports(world))
    .route('/', pointReports(world));

/** What the ERP knows of the service: its paths below /api/v1. */
export const serviceErpRoutes = (world: World): ServerApp =>
  new Hono<ServerEnv>().route('/', profitReports(world));

/** What tests do behind the server's back, below /control. */
export const serviceControl = (world: World): ServerApp => ticketControl(world);
