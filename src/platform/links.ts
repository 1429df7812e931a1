import { Linking } from 'react-native';

import { keyValueStore } from './keyValueStore';
import { sha256Hex } from './sha256';

/** The digest of the last launch link that must not be followed again. */
const SPENT_KEY = 'tarnova:spent-launch-link';

let launchUrl: Promise<string | null> | undefined;

/**
 * When Android reopens a window it passes the link that first opened it again, even after the
 * process has ended.
 */
async function newLaunchUrl(): Promise<string | null> {
  const url = await Linking.getInitialURL();
  if (!url) return null;
  const spent = await keyValueStore.getItem(SPENT_KEY).catch(() => null);
  return spent === sha256Hex(url) ? null : url;
}

/** Returns the link that launched the app, on every call; null if it must not be followed again. */
export function initialUrl(): Promise<string | null> {
  launchUrl ??= newLaunchUrl();
  return launchUrl;
}

/** Call it when the launch link has been followed, so that nothing follows it again. */
export function forgetInitialUrl(): void {
  launchUrl = Promise.resolve(null);
}

/**
 * Call it when the app opens a window: the process can outlive a window, and each window has its
 * own launch link.
 */
export function renewInitialUrl(): void {
  launchUrl = undefined;
}

/**
 * Call it when a launch link has done something that must happen only once, so that a reopened
 * window does not follow it again. Links to pages may be followed again, because a reopened window
 * looks like a second tap on the link.
 */
export async function rememberSpentLaunch(): Promise<void> {
  const url = await Linking.getInitialURL().catch(() => null);
  if (url) await keyValueStore.setItem(SPENT_KEY, sha256Hex(url)).catch(() => undefined);
}

/** Calls the listener for each link that is opened while the app runs. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
