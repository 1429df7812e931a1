import { MEDIA_ORIGIN } from '../core/storedFile';

export const MEDIA_WORKER_PATH = '/media-worker.js';

/** Answers, inside the browser, what the page asks of the media host. */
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

/** A hard reload takes the page from the worker: the page asks to be taken back. */
const registration = `
navigator.serviceWorker?.register('${MEDIA_WORKER_PATH}');
navigator.serviceWorker?.ready.then(({ active }) => active.postMessage('claim'));
`;

export function withMediaWorker(page: string): string {
  const script = `<script>${registration}</script>`;
  return page.replace('</head>', `${script}</head>`);
}
