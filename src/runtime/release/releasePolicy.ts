import { currentAppState, subscribeAppState, waitForActiveApp } from '@/platform/appState';
import { keyValueStore } from '@/platform/keyValueStore';

import { withDeadline } from '../deadline';
import { fetchPublicWebApi } from '../network/webApiClient';
import {
  type AppPlatform,
  evaluateMinimumVersion,
  type MinimumVersionDecision,
} from './minimumVersion';

export type { MinimumVersionDecision };

const CACHE_KEY = 'tarnova.mobile-release-policy.v2';
const DECISION_DEADLINE_MS = 9_000;

/** Fetches the policy and caches it for offline starts; returns null on failure. */
async function fetchPolicy(): Promise<unknown> {
  const response = await fetchPublicWebApi(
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
  if (!response.ok || Array.isArray(response.data)) return null;
  await keyValueStore.setItem(CACHE_KEY, JSON.stringify(response.data)).catch(() => undefined);
  return response.data;
}

/**
 * Switching between foreground and background aborts the request, and deadlines keep running in the
 * background. Neither means that the server failed, so it is asked again in the foreground.
 */
async function fetchPolicyInTime(): Promise<unknown> {
  let wasAway = currentAppState() === 'background';
  const endWatch = subscribeAppState(() => (wasAway = true));
  const fetched = withDeadline(fetchPolicy(), DECISION_DEADLINE_MS, 'RELEASE_POLICY_TIMEOUT');
  const policy = await fetched.catch(() => null).finally(endWatch);
  if (policy || !wasAway) return policy;
  await waitForActiveApp();
  return fetchPolicyInTime();
}

async function readCachedPolicy(): Promise<unknown> {
  try {
    return JSON.parse((await keyValueStore.getItem(CACHE_KEY)) ?? 'null');
  } catch {
    return null;
  }
}

/**
 * Returns the newest policy, fetched or cached, or null. Evaluate it with `evaluateMinimumVersion`.
 */
export async function loadMobileReleasePolicy(): Promise<unknown> {
  return (await fetchPolicy()) ?? readCachedPolicy();
}

/** Decides whether the installed version may run. Never rejects. */
export async function loadMinimumVersionDecision(
  platform: AppPlatform,
  appVersion: string,
  { allowUnavailable, locale }: { allowUnavailable: boolean; locale: string },
): Promise<MinimumVersionDecision> {
  const policy = (await fetchPolicyInTime()) ?? (await readCachedPolicy());
  if (policy) return evaluateMinimumVersion(policy, platform, appVersion, locale);
  return { kind: allowUnavailable ? 'allowed' : 'configuration_error' };
}

/** Builds of the test channel may start without a release policy. */
export function allowsUnavailableVersionCheck(channel: string | undefined): boolean {
  return channel === 'apk-test';
}
