import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { etag } from 'hono/etag';

/** Where the app is opened: by itself, and as the two host apps open it. */
const PLACES = /^\/(apps\/(rodeze|direrid)\/)?/;

/** Built files whose names change with their content. */
const HASHED = /-[\w-]{8}\.(js|css)(\.br)?$/;

/** The built app, the same files at each of its addresses. */
export function builtApp(folder: string): Hono {
  return (
    new Hono()
      .use(compress(), etag())
      // Browsers want it beside a file that is no page.
      .get('/favicon.ico', (c) => c.redirect('/assets/imgs/logo/icon.svg'))
      .get('/apps/:name{rodeze|direrid}', (c) => {
        const { pathname, search } = new URL(c.req.url);
        return c.redirect(`${pathname}/${search}`);
      })
      .use(
        serveStatic({
          root: folder,
          precompressed: true,
          rewriteRequestPath: (path) => path.replace(PLACES, '/'),
          onFound: (path, c) => {
            const lasting = HASHED.test(path);
            c.header('Cache-Control', lasting ? 'public, max-age=31536000, immutable' : 'no-cache');
          },
        }),
      )
  );
}
