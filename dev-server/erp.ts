/*
 * Puts the ERP's routes together into one app, with a check for sign-in and ERP users in the
 * middle of the chain.
 */
import { Hono } from 'hono';
import { erpUsersOnly, signedIn } from './access';
import { accountRoutes } from './account';
import { avatarImages, avatarUpload } from './avatars';
import { flowRoutes, openFlowRoutes } from './flows';
import { logisticsRoutes } from './logistics';
import { productRoutes } from './products';
import { serviceErpRoutes } from './service';
import { signInRoutes } from './sign-in';
import { ERP_CLIENT } from './sign-on';
import { stockRoutes } from './stock';
import type { ServerApp, ServerEnv } from './types';
import { erpVersions } from './versions';
import type { World } from './world';

/** The ERP's paths below /api/v1: first those that need no sign-in. */
export function erpServer(world: World): ServerApp {
  // Order matters: Hono runs handlers as they were registered, so routes above the check answer
  // before it is reached, and those below it pass through it first. That is why pictures can be
  // fetched without signing in but not uploaded. A new route that needs an account belongs below.
  return new Hono<ServerEnv>()
    .route('/', signInRoutes(world))
    .route('/', erpVersions())
    .route('/', avatarImages(world))
    .route('/', openFlowRoutes(world))
    .use('*', signedIn(world, ERP_CLIENT), erpUsersOnly)
    .route('/', accountRoutes(world))
    .route('/', avatarUpload(world))
    .route('/', productRoutes(world))
    .route('/', stockRoutes(world))
    .route('/', logisticsRoutes(world))
    .route('/', serviceErpRoutes(world))
    .route('/', flowRoutes(world));
}
