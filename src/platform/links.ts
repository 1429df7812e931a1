import { Linking } from 'react-native';

import { keyValueStore } from './keyValueStore';
import { sha256Hex } from './sha256';

/** The digest of the last launch link that may be followed only once. */
const SPENT_KEY = 'tarnova:spent-launch-link';

let launchUrl: Promise<string | null> | undefined;

/** Android reopens a window with the link that first opened it, also after the process has ended. */
async function newLaunchUrl(): Promise<string | null> {
  const url = await Linking.getInitialURL();
  if (!url) return null;
  const spent = await keyValueStore.getItem(SPENT_KEY).catch(() => null);
  return spent === sha256Hex(url) ? null : url;
}

/** The link that launched the app, however often it is asked for; none if it was spent before. */
export function initialUrl(): Promise<string | null> {
  launchUrl ??= newLaunchUrl();
  return launchUrl;
}

/** Call it once the link has served its purpose: nobody must follow it again. */
export function forgetInitialUrl(): void {
  launchUrl = Promise.resolve(null);
}

/** Call it when the app gets a window: the process can outlive one, and each has its own link. */
export function renewInitialUrl(): void {
  launchUrl = undefined;
}

/**
 * Call it once a launch link has done what it can do only once: no reopened window must follow it. A
 * link to a page may come again, because nobody can tell a reopened window from a second tap.
 */
export async function rememberSpentLaunch(): Promise<void> {
  const url = await Linking.getInitialURL().catch(() => null);
  if (url) await keyValueStore.setItem(SPENT_KEY, sha256Hex(url)).catch(() => undefined);
}

/** Tells the listener of each link that is opened while the app runs. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
