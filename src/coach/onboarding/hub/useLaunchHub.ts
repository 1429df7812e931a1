/*
 * Loads the coach's launch progress for the hub, reloads it while the application is under review,
 * and reports each new result to telemetry. When a result says that the coach is bookable, a
 * success message is shown, guarded by a record in device storage so that it appears once per
 * coach. The hook returns the record from `useRecord`, so the caller sees its data and refresh
 * function.
 */
import { useEffect, useEffectEvent } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { useRepeatedLoad } from '@/navigation/useRepeatedLoad';
import { StoredRecord } from '@/runtime/storage/StoredRecord';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import {
  fetchLaunchBootstrap,
  type LaunchBootstrap,
  REVIEW_CHECK_MS,
} from '../../launchBootstrapApi';

/**
 * Returns true only once per coach and device. If storage fails, it returns false, so that the
 * greeting does not repeat.
 */
async function isFirstTimeBookable(coachUserId: string): Promise<boolean> {
  const greeted = new StoredRecord({
    name: 'coach-bookable-ready:',
    id: coachUserId,
    read: (stored) => (stored ? 1 : undefined),
  });
  // The callback sets this from the stored value as it was before the change. The greeting also
  // needs `isStored`, because a mark that was not saved would let it appear again.
  let isFirst = false;
  const { isStored } = await greeted.change((stored) => {
    isFirst = !stored;
    return 1;
  });
  return isFirst && isStored;
}

async function fetchHub() {
  const result = await fetchLaunchBootstrap();
  // A failed result passes through unchanged, without `loadedAt`.
  return result.ok ? { ok: true as const, data: { ...result.data, loadedAt: Date.now() } } : result;
}

/** Loads the coach's progress. `loadedAt` is the time of the request. */
export function useLaunchHub() {
  const { t } = useI18n();
  const { show } = useToast();
  const hub = useRecord('coach-hub', fetchHub, { changedWith: 'coach' });
  const { data, refresh } = hub;
  useRepeatedLoad(data?.gate === 'pending', refresh, REVIEW_CHECK_MS);

  // An effect event reads the current `t` and `show` without being a dependency, so a change of
  // language does not send the view event again.
  const greet = useEffectEvent(async ({ gate, readiness, coachUserId }: LaunchBootstrap) => {
    trackMobileEvent('coach_hub_view', { gate, readiness_percent: readiness?.percent });
    if (gate === 'bookable' && (await isFirstTimeBookable(coachUserId))) {
      trackMobileEvent('coach_bookable_ready');
      show(t('coachLaunch.bookableTitle'), 'success');
    }
  });
  useEffect(() => {
    if (data) void greet(data);
  }, [data]);

  return hub;
}
