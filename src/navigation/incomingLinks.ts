import { initialUrl, renewInitialUrl, subscribeUrls } from '@/platform/links';

import { pageOfLink } from './linking';
import { openAnyTabPage, rootNavigationRef } from './rootNavigation';
import { type AnyTabPage, stateAtTabPage } from './tabPages';

let launchLink: Promise<string | null> | undefined;

/** The link that launched the app, until a navigation container has followed it. */
export function waitingLink(): Promise<string | null> {
  launchLink ??= initialUrl().catch(() => null);
  return launchLink;
}

/** Call it with each container that opens: a later one must not follow the same link again. */
export function forgetWaitingLink(): void {
  launchLink = Promise.resolve(null);
}

/** The state that opens a link's page; none for a link that leads nowhere in the app. */
export function stateOfLink(link: string) {
  const page = pageOfLink(link);
  return page && stateAtTabPage(page);
}

/**
 * Call it once for each window of the app. Opens the page of each link that comes, or of the newest
 * once there is a container for it.
 */
export function followIncomingLinks(): () => void {
  renewInitialUrl();
  launchLink = undefined;
  let awaited: AnyTabPage | undefined;

  function openAwaited(): void {
    if (awaited && openAnyTabPage(awaited)) awaited = undefined;
  }

  const endLinks = subscribeUrls((link) => {
    awaited = pageOfLink(link) ?? awaited;
    openAwaited();
  });
  const endWaiting = rootNavigationRef.addListener('ready', openAwaited);
  return () => {
    endLinks();
    endWaiting();
  };
}
