import { initialUrl, renewInitialUrl, subscribeUrls } from '@/platform/links';

import { pageOfLink } from './linking';
import { openAnyTabPage, rootNavigationRef } from './rootNavigation';
import { type AnyTabPage, stateAtTabPage } from './tabPages';

let launchLink: Promise<string | null> | undefined;
/** The page of the newest link, until there is a container for it. */
let awaited: AnyTabPage | undefined;

function openAwaited(): void {
  if (awaited && openAnyTabPage(awaited)) awaited = undefined;
}

function follow(link: string): void {
  awaited = pageOfLink(link) ?? awaited;
  openAwaited();
}

/** The link that launched the app, until a navigation container has followed it. */
export function waitingLink(): Promise<string | null> {
  launchLink ??= initialUrl().catch(() => null);
  return launchLink;
}

/** Call it with each container that opens: a later one must not follow the same link again. */
export function forgetWaitingLink(): void {
  launchLink = Promise.resolve(null);
}

/** Call it when the app opens before it knows its link: then that is followed like any later one. */
export function followWaitingLinkLater(): void {
  void waitingLink().then((link) => link && follow(link));
  forgetWaitingLink();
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
  awaited = undefined;
  const endLinks = subscribeUrls(follow);
  const endWaiting = rootNavigationRef.addListener('ready', openAwaited);
  return () => {
    endLinks();
    endWaiting();
  };
}
