import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { keyValueStore } from '@/platform/keyValueStore';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useToast } from '@/ui/overlays/ToastProvider';

import { fetchLaunchBootstrap, type LaunchBootstrap } from '../../launchBootstrap';

/** True once for each coach on a device. Where that cannot be remembered, it never is. */
async function isFirstTimeBookable(coachUserId: string): Promise<boolean> {
  const key = `coach-bookable-ready:${coachUserId}`;
  try {
    if (await keyValueStore.getItem(key)) return false;
    await keyValueStore.setItem(key, '1');
    return true;
  } catch {
    return false;
  }
}

/** Nobody tells the app how a review ended, so a coach who waits for it looks again and again. */
const LOOKS_AGAIN_MS = 60_000;

async function fetchHub() {
  const result = await fetchLaunchBootstrap();
  return result.ok ? { ok: true as const, data: { ...result.data, lookedAt: Date.now() } } : result;
}

/** Where the coach stands, and when that was asked. */
export function useLaunchHub() {
  const { t } = useI18n();
  const { show } = useToast();
  const hub = useRecord('coach-hub', fetchHub, { changedWith: 'coach' });
  const { data, refresh } = hub;
  const isWaiting = data?.gate === 'pending';
  useFocusEffect(
    useCallback(() => {
      if (!isWaiting) return undefined;
      const timer = setInterval(() => void refresh(), LOOKS_AGAIN_MS);
      return () => clearInterval(timer);
    }, [isWaiting, refresh]),
  );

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
