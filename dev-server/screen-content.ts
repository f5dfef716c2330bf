import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

/** New screen content for installed apps, as the build has left it beside the app. */
export function screenContent(appFolder: string): Hono {
  return new Hono().use(
    serveStatic({
      root: join(appFolder, '../mobile'),
      rewriteRequestPath: (path) => path.replace('/dive4/mobile/', '/'),
    }),
  );
}
