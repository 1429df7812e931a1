/** Sent only by tests: a browser does not pass links to an open page, but reloads it. */
const LINK_EVENT = 'tarnova:link';

// Read at once, because the URL changes as the user navigates.
let launchUrl = linkTo(window.location);

/**
 * Converts the page's URL to a link of the app. Over plain http, as on a developer's machine, the
 * page is not at the product's own origin, so the app's URL scheme is used instead.
 */
function linkTo({ protocol, href, pathname, search, hash }: Location): string | null {
  const path = `${pathname}${search}${hash}`;
  if (path === '/') return null;
  return protocol === 'https:' ? href : `tarnova:/${path}`;
}

export function initialUrl(): Promise<string | null> {
  return Promise.resolve(launchUrl);
}

export function forgetInitialUrl(): void {
  launchUrl = null;
  // Otherwise reloading the page would follow it again.
  window.history.replaceState(null, '', '/');
}

/** Not needed in a browser, where each window loads the page anew. */
export function renewInitialUrl(): void {}

export function subscribeUrls(listener: (url: string) => void): () => void {
  const handleLink = (event: Event) => {
    if (event instanceof CustomEvent && typeof event.detail === 'string') listener(event.detail);
  };
  window.addEventListener(LINK_EVENT, handleLink);
  return () => window.removeEventListener(LINK_EVENT, handleLink);
}
