import { type Fields, fieldsOf } from '@/domain/fields';
import { parseUrl } from '@/domain/parseUrl';

import { SITE_ORIGIN } from '../config/siteOrigin';

const ANDROID_APPLICATION_ID = 'com.tarnova.app';

interface UpdateLinks {
  readonly storeUrl: string;
  /** The direct download of the APK, for Android devices without the store. */
  readonly directApkUrl?: string;
}

export type MinimumVersionDecision =
  | { readonly kind: 'allowed' }
  | ({
      readonly kind: 'update_required';
      readonly minimumVersion: string;
      readonly latestVersion: string;
    } & UpdateLinks)
  | ({
      readonly kind: 'update_recommended';
      readonly latestVersion: string;
      readonly releaseNote?: string;
    } & UpdateLinks)
  /** There is no release policy, or it is not valid. */
  | { readonly kind: 'configuration_error' };

export type AppPlatform = 'android' | 'ios';

function parseVersion(version: unknown): number[] | undefined {
  if (typeof version !== 'string') return undefined;
  const groups = /^(\d+)\.(\d+)\.(\d+)$/.exec(version.trim())?.slice(1).map(Number);
  return groups?.every(Number.isSafeInteger) ? groups : undefined;
}

/**
 * Returns -1, 0 or 1 if the first version is lower than, equal to or higher than the second, and
 * null if either is invalid.
 */
export function compareAppVersions(first: unknown, second: unknown): -1 | 0 | 1 | null {
  const left = parseVersion(first);
  const right = parseVersion(second);
  if (!left || !right) return null;
  const difference = left.map((group, place) => group - (right[place] ?? 0)).find(Boolean) ?? 0;
  return difference < 0 ? -1 : difference > 0 ? 1 : 0;
}

function isCorrectStoreUrl(platform: AppPlatform, link: string): boolean {
  const url = parseUrl(link);
  if (!url || url.username || url.password || url.hash) return false;
  if (platform === 'ios') {
    const isAppPage = !url.search && /\/id\d+\/?$/.test(url.pathname);
    return url.origin === 'https://apps.apple.com' && isAppPage;
  }
  return (
    url.origin === 'https://play.google.com' &&
    url.pathname === '/store/apps/details' &&
    [...url.searchParams].length === 1 &&
    url.searchParams.get('id') === ANDROID_APPLICATION_ID
  );
}

function isCorrectDirectApkUrl(link: string): boolean {
  const url = parseUrl(link);
  return (
    url?.origin === SITE_ORIGIN &&
    !url.username &&
    !url.password &&
    !url.hash &&
    url.pathname === '/api/download/android'
  );
}

/** Returns a platform's update links, or undefined when one of them has an unexpected address. */
function readLinks(platform: AppPlatform, entry: Fields): UpdateLinks | undefined {
  const { storeUrl, directApkUrl } = entry;
  if (typeof storeUrl !== 'string' || !isCorrectStoreUrl(platform, storeUrl)) return undefined;
  if (platform === 'ios' || !directApkUrl) return { storeUrl };
  const isCorrect = typeof directApkUrl === 'string' && isCorrectDirectApkUrl(directApkUrl);
  return isCorrect ? { storeUrl, directApkUrl } : undefined;
}

function releaseNote(releaseNotes: unknown, locale: string): { releaseNote?: string } {
  const notes = fieldsOf(releaseNotes);
  const note = notes[locale] || notes.en;
  return typeof note === 'string' && note ? { releaseNote: note } : {};
}

/** Decides whether the installed version may run, based on the server's release policy. */
export function evaluateMinimumVersion(
  policy: unknown,
  platform: AppPlatform,
  appVersion: string,
  locale = 'en',
): MinimumVersionDecision {
  const { enforce, releaseStage, recommendedUpdateEnabled, releaseNotes, ...entries } =
    fieldsOf(policy);
  if (enforce === false && releaseStage === 'pre_market') return { kind: 'allowed' };

  const entry = fieldsOf(entries[platform]);
  const links = readLinks(platform, entry);
  const { minimumVersion } = entry;
  const latestVersion = entry.latestVersion ?? minimumVersion;
  const againstMinimum = compareAppVersions(appVersion, minimumVersion);
  const againstLatest = compareAppVersions(appVersion, latestVersion);
  const isUsable =
    enforce === true &&
    releaseStage === 'released' &&
    links !== undefined &&
    typeof minimumVersion === 'string' &&
    typeof latestVersion === 'string' &&
    againstMinimum !== null &&
    againstLatest !== null &&
    compareAppVersions(minimumVersion, latestVersion) !== 1;
  if (!isUsable) return { kind: 'configuration_error' };

  if (againstMinimum < 0) {
    return { kind: 'update_required', minimumVersion, latestVersion, ...links };
  }
  if (recommendedUpdateEnabled === false || againstLatest >= 0) return { kind: 'allowed' };
  const note = releaseNote(releaseNotes, locale);
  return { kind: 'update_recommended', latestVersion, ...note, ...links };
}
