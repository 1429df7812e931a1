/** Only tests send it: a page that is open gets no links, it is loaded anew. */
const LINK_EVENT = 'tarnova:link';

// The address changes as the user moves about, so it is read before that.
let launchUrl = linkTo(window.location);

/**
 * The address bar as a link to the app. Over plain http, as on a developer's machine, a page does
 * not stand at the product's own address: the app's scheme takes its place.
 */
function linkTo({ protocol, href, pathname, search, hash }: Location): string | null {
  const place = `${pathname}${search}${hash}`;
  if (place === '/') return null;
  return protocol === 'https:' ? href : `tarnova:/${place}`;
}

export function initialUrl(): Promise<string | null> {
  return Promise.resolve(launchUrl);
}

export function forgetInitialUrl(): void {
  launchUrl = null;
  // Else reloading the page would follow it.
  window.history.replaceState(null, '', '/');
}

/** A page has one window for as long as it lives. */
export function renewInitialUrl(): void {}

/** A browser opens a page again where the address bar says. */
export async function rememberSpentLaunch(): Promise<void> {}

export function subscribeUrls(listener: (url: string) => void): () => void {
  const tell = (event: Event) => {
    if (event instanceof CustomEvent && typeof event.detail === 'string') listener(event.detail);
  };
  window.addEventListener(LINK_EVENT, tell);
  return () => window.removeEventListener(LINK_EVENT, tell);
}
