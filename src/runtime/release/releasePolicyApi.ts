import { fieldsOf } from '@/domain/fields';

import { callApi } from '../network/apiClient';
import { StoredRecord } from '../storage/StoredRecord';

/** Not every JSON object is one: a proxy or a failing server may respond with another. */
function isPolicy(data: unknown): boolean {
  const { enforce, releaseStage } = fieldsOf(data);
  return typeof enforce === 'boolean' && typeof releaseStage === 'string';
}

/** The policy that was fetched last, for offline starts. */
export const lastReleasePolicy = new StoredRecord({
  name: 'tarnova.mobile-release-policy.v2',
  read: (stored) => (isPolicy(stored) ? stored : undefined),
});

/** Fetches the policy and stores it; returns null on failure. */
export async function fetchReleasePolicy(): Promise<unknown> {
  const result = await callApi('/api/mobile/app-version', {
    session: null,
    policy: { allowOfflineProbe: true, circuitBreaker: 'caller_managed' },
  });
  if (!result.ok || !isPolicy(result.data)) return null;
  await lastReleasePolicy.write(result.data);
  return result.data;
}
