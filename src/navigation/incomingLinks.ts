import { initialUrl, renewInitialUrl, subscribeUrls } from '@/platform/links';

import { pageOfLink } from './linking';
import { openAnyTabPage, rootNavigationRef } from './rootNavigation';
import { type AnyTabPage, buildSafeInitialState } from './tabPages';

let launchLink: Promise<string | null> | undefined;
/** The page of the latest link, while no navigation container can open it yet. */
let pendingPage: AnyTabPage | undefined;

function openPendingPage(): void {
  if (pendingPage && openAnyTabPage(pendingPage)) pendingPage = undefined;
}

function follow(link: string): void {
  pendingPage = pageOfLink(link) ?? pendingPage;
  openPendingPage();
}

/** Returns the link that launched the app, until `forgetWaitingLink` is called. */
export function waitingLink(): Promise<string | null> {
  launchLink ??= initialUrl().catch(() => null);
  return launchLink;
}

/**
 * Call it whenever a navigation container opens, so that a later one does not follow the same link
 * again.
 */
export function forgetWaitingLink(): void {
  launchLink = Promise.resolve(null);
}

/**
 * Call it when the app opens before it knows its launch link, which is then followed like any later
 * link.
 */
export function followWaitingLinkLater(): void {
  void waitingLink().then((link) => link && follow(link));
  forgetWaitingLink();
}

/**
 * Returns the navigation state that opens a link's page, or undefined for a link that the app does
 * not handle.
 */
export function stateOfLink(link: string) {
  const page = pageOfLink(link);
  return page && buildSafeInitialState(page);
}

/**
 * Opens the page of each incoming link, or of the latest one as soon as there is a navigation
 * container. Call it once for each window of the app.
 */
export function followIncomingLinks(): () => void {
  renewInitialUrl();
  launchLink = undefined;
  pendingPage = undefined;
  const endLinks = subscribeUrls(follow);
  const endReady = rootNavigationRef.addListener('ready', openPendingPage);
  return () => {
    endLinks();
    endReady();
  };
}
