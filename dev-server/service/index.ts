import { Hono } from 'hono';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';

/** Devices in service, with their tickets, events and parts. */
export class ServiceWorld {
  constructor(protected readonly world: World) {}
}

/** Paths of the ticket server below /api/v1. */
export const serviceRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What the ERP knows of the service: its paths below /api/v1. */
export const serviceErpRoutes = (_world: World): ServerApp => new Hono<ServerEnv>();

/** What tests do behind the server's back, below /control. */
export const serviceControl = (_world: World): ServerApp => new Hono<ServerEnv>();
