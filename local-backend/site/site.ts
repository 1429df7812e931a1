import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { serveStatic } from '@hono/node-server/serve-static';
import { proxy } from 'hono/proxy';

import type { Web } from '../hosted/call';
import { MEDIA_WORKER_PATH, mediaWorker, withMediaWorker } from './mediaHost';
import { sitePage } from './sitePage';

/** The source of the app's pages: an exported build, or a development server. */
export type Site = { folder: string } | { devServer: string };

/** The development server takes some seconds to start; until then the page reloads every second. */
function notReady(): Response {
  return new Response('Preparing the app…', { status: 503, headers: { refresh: '1' } });
}

/** Serves the app under every path that does not belong to an API, so that its deep links work. */
export function serveSite(web: Web, site: Site, ownsMediaHost: boolean): void {
  const page = (html: string) =>
    new Response(ownsMediaHost ? html : withMediaWorker(html), {
      headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' },
    });

  web.get(
    MEDIA_WORKER_PATH,
    () => new Response(mediaWorker, { headers: { 'content-type': 'text/javascript' } }),
  );

  // The app links to these pages. Without them, the links would open the app a second time.
  for (const path of ['help', 'legal/coach-onboarding-agreement']) {
    web.get(`/:locale/${path}`, (call) => call.html(sitePage(call.req.param('locale'), 'missing')));
  }

  if ('devServer' in site) {
    web.all('*', async (call) => {
      const { pathname, search } = new URL(call.req.url);
      const response = await proxy(site.devServer + pathname + search, call.req).catch(notReady);
      const isPage = response.headers.get('content-type')?.startsWith('text/html');
      return isPage ? page(await response.text()) : response;
    });
    return;
  }

  const index = join(site.folder, 'index.html');
  // The simulated phone has the app on board, so its tests run without the pages.
  if (!existsSync(index)) return;
  web.get('/', () => page(readFileSync(index, 'utf8')));
  web.get('*', serveStatic({ root: site.folder }));
  web.get('*', (call) =>
    // A request for a missing script must fail, and not return the page.
    /^\/(_expo|assets)\//.test(call.req.path)
      ? call.text('Not found', 404)
      : page(readFileSync(index, 'utf8')),
  );
}
