import type { Locale } from '@/i18n/locales';
import { currentAppState, subscribeAppState, untilAppIsInFront } from '@/platform/appState';
import { keyValueStore } from '@/platform/keyValueStore';
import { withDeadline } from '@/runtime/deadline';
import { fetchPublicWebApi } from '@/runtime/network/webApiClient';

import {
  type AppPlatform,
  evaluateMinimumVersion,
  type MinimumVersionDecision,
} from './minimumVersion';

export type { MinimumVersionDecision };

const CACHE_KEY = 'tarnova.mobile-release-policy.v2';
const DECISION_DEADLINE_MS = 9_000;

/** The server's policy, kept for starts without a connection; null when it can't be had. */
async function fetchPolicy(): Promise<unknown> {
  const answer = await fetchPublicWebApi(
    '/api/mobile/app-version',
    {},
    {
      allowOfflineProbe: true,
      circuitBreaker: 'caller_managed',
      totalDeadlineMs: 8_000,
      attemptTimeoutMs: 3_000,
      maxRetries: 1,
    },
  );
  if (!answer.ok || Array.isArray(answer.data)) return null;
  await keyValueStore.setItem(CACHE_KEY, JSON.stringify(answer.data)).catch(() => undefined);
  return answer.data;
}

/**
 * Leaving the app, or coming back to it, drops the request, and the time away runs against every
 * deadline. Neither says anything of the server: it is asked again once the app is in front.
 */
async function fetchPolicyInTime(): Promise<unknown> {
  let wasAway = currentAppState() === 'background';
  const endWatch = subscribeAppState(() => (wasAway = true));
  const fetched = withDeadline(fetchPolicy(), DECISION_DEADLINE_MS, 'RELEASE_POLICY_TIMEOUT');
  const policy = await fetched.catch(() => null).finally(endWatch);
  if (policy || !wasAway) return policy;
  await untilAppIsInFront();
  return fetchPolicyInTime();
}

async function readCachedPolicy(): Promise<unknown> {
  try {
    return JSON.parse((await keyValueStore.getItem(CACHE_KEY)) ?? 'null');
  } catch {
    return null;
  }
}

/** The newest policy that the device knows of, or null. `evaluateMinimumVersion` reads it. */
export async function loadMobileReleasePolicy(): Promise<unknown> {
  return (await fetchPolicy()) ?? readCachedPolicy();
}

/** Decides whether the installed version may run. Never fails. */
export async function loadMinimumVersionDecision(
  platform: AppPlatform,
  appVersion: string,
  { allowUnavailable, locale }: { allowUnavailable: boolean; locale: Locale },
): Promise<MinimumVersionDecision> {
  const policy = (await fetchPolicyInTime()) ?? (await readCachedPolicy());
  if (policy) return evaluateMinimumVersion(policy, platform, appVersion, locale);
  return { kind: allowUnavailable ? 'allowed' : 'configuration_error' };
}

/** Builds of the test channel may start although no policy can be had. */
export function allowsUnavailableVersionCheck(channel: string | undefined): boolean {
  return channel === 'apk-test';
}
