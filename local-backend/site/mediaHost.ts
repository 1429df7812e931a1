import { MEDIA_ORIGIN } from '../core/storedFile';

export const MEDIA_WORKER_PATH = '/media-worker.js';

/** A service worker that redirects the page's requests to the media host to this backend. */
export const mediaWorker = `
self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('message', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('fetch', (event) => {
  const { origin, pathname, search } = new URL(event.request.url);
  if (origin !== '${MEDIA_ORIGIN}') return;
  event.respondWith(fetch(pathname + search, { headers: event.request.headers }));
});
`;

/**
 * After a hard reload the page has no service worker, so it asks the worker to take control again.
 */
const registration = `
navigator.serviceWorker?.register('${MEDIA_WORKER_PATH}');
navigator.serviceWorker?.ready.then(({ active }) => active.postMessage('claim'));
`;

export function withMediaWorker(page: string): string {
  const script = `<script>${registration}</script>`;
  return page.replace('</head>', `${script}</head>`);
}
