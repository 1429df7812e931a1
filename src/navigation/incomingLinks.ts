import { initialUrl, subscribeUrls } from '@/platform/links';

import { pageOfLink } from './linking';
import { rootNavigationRef } from './rootNavigation';
import { moveToTabPage, stateAtTabPage } from './tabPages';

/** What the next container may open with: at first the link that launched the app. */
let waiting: Promise<string | null> | undefined;

/** The link that no navigation container has followed yet, if there is one. */
export function waitingLink(): Promise<string | null> {
  waiting ??= initialUrl().catch(() => null);
  return waiting;
}

/** Call it with each container that opens: a later one must not follow the same link again. */
export function forgetWaitingLink(): void {
  waiting = Promise.resolve(null);
}

/** The state that opens a link's page; none for a link that leads nowhere in the app. */
export function stateOfLink(link: string) {
  const page = pageOfLink(link);
  return page && stateAtTabPage(page);
}

/** Opens the page of each link that comes; between two containers it waits for the next one. */
export function followIncomingLinks(): () => void {
  return subscribeUrls((link) => {
    const page = pageOfLink(link);
    if (!page) return;
    if (rootNavigationRef.isReady()) rootNavigationRef.dispatch(moveToTabPage(page));
    else waiting = Promise.resolve(link);
  });
}
