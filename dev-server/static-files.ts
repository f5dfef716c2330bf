import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { etag } from 'hono/etag';
import { MINI_APPS } from '../src/app/settings';
import { CLOCK_AHEAD } from './time';

const miniApps = Object.keys(MINI_APPS).join('|');

/** Built files whose names change with their content. */
const HASHED = /-[\w-]{8}\.(js|css)(\.br)?$/;

/** Sets the browser's clock by the servers', where that isn't the machine's. */
const SET_CLOCK = `<script>
  Date = class extends Date {
    constructor(...parts) {
      parts.length ? super(...parts) : super(Date.now());
    }
    static now() {
      return super.now() + ${CLOCK_AHEAD};
    }
  };
</script>`;

/** A phone that saves data tells its servers and its pages. Tests pose one with the header alone. */
const SAVE_DATA = `<script>
  Object.defineProperty(navigator, 'connection', { value: { saveData: true } });
</script>`;

/** The built app, as a web server serves it. */
export function builtApp(folder: string): Hono {
  return (
    new Hono()
      .use(compress(), etag())
      .use(async (c, next) => {
        await next();
        const scripts =
          (CLOCK_AHEAD ? SET_CLOCK : '') + (c.req.header('Save-Data') === 'on' ? SAVE_DATA : '');
        if (!scripts || !c.res.headers.get('Content-Type')?.startsWith('text/html')) return;
        const page = await c.res.text();
        c.res.headers.delete('Content-Length');
        c.res = c.html(page.replace('<head>', `<head>${scripts}`));
      })
      // Browsers want it beside a file that is no page.
      .get('/favicon.ico', (c) => c.redirect('/assets/imgs/logo/icon.svg'))
      // New screen content comes from where the app was opened, which no build can know.
      .get('/release.json', async (c) => {
        const release = JSON.parse(await readFile(join(folder, 'release.json'), 'utf8'));
        const content_url = new URL('/dive4/mobile/', c.req.url).href;
        return c.json({ ...release, content_url });
      })
      .get(`/apps/:name{${miniApps}}`, (c) => {
        const { pathname, search } = new URL(c.req.url);
        return c.redirect(`${pathname}/${search}`);
      })
      .use(
        serveStatic({
          root: folder,
          precompressed: true,
          onFound: (path, c) => {
            const lasting = HASHED.test(path);
            c.header('Cache-Control', lasting ? 'public, max-age=31536000, immutable' : 'no-cache');
          },
        }),
      )
  );
}
