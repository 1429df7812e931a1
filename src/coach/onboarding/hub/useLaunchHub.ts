import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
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

/** Where the coach stands, asked anew whenever the hub comes into view. */
export function useLaunchHub() {
  const { t } = useI18n();
  const { show } = useToast();
  const [bootstrap, setBootstrap] = useState<LaunchBootstrap>();
  const [failed, setFailed] = useState(false);
  const newestLoad = useRef(0);

  const load = useCallback(async () => {
    const thisLoad = ++newestLoad.current;
    setFailed(false);
    const result = await fetchLaunchBootstrap();
    if (thisLoad !== newestLoad.current) return;
    if (!result.ok) return setFailed(true);
    const { gate, readiness, coachUserId } = result.data;
    setBootstrap(result.data);
    trackMobileEvent('coach_hub_view', { gate, readiness_percent: readiness?.percent });
    if (gate === 'bookable' && (await isFirstTimeBookable(coachUserId))) {
      trackMobileEvent('coach_bookable_ready');
      show(t('coachLaunch.bookableTitle'), 'success');
    }
  }, [show, t]);

  const reload = useCallback(() => void load(), [load]);
  useFocusEffect(reload);
  return { bootstrap, failed, reload };
}
