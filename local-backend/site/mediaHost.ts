/**
 * The host that uploaded pictures and videos are said to come from. The app only takes them from an
 * https address without a port, which a backend on plain localhost cannot be.
 */
export const MEDIA_ORIGIN = 'https://tarnova.example';

export const MEDIA_WORKER_PATH = '/media-worker.js';

/** Answers, inside the browser, what the page asks of the media host. */
export const mediaWorker = `
self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('fetch', (event) => {
  const { origin, pathname, search } = new URL(event.request.url);
  if (origin !== '${MEDIA_ORIGIN}') return;
  event.respondWith(fetch(pathname + search, { headers: event.request.headers }));
});
`;

export function withMediaWorker(page: string): string {
  const script = `<script>navigator.serviceWorker?.register('${MEDIA_WORKER_PATH}')</script>`;
  return page.replace('</head>', `${script}</head>`);
}
