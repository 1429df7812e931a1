import { useCallback, useEffect, useRef, useState } from 'react';

import type { Locale } from '@/i18n/locales';
import { updateChannel } from '@/platform/device/updateChannel';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import {
  allowsUnavailableVersionCheck,
  loadMinimumVersionDecision,
  type MinimumVersionDecision,
} from '@/session/releasePolicy';

/**
 * Whether the installed version may run; the answer holds a note in the given language. An answer
 * stays in force while it is being asked for again.
 */
export function useVersionDecision(locale: Locale) {
  const [decision, setDecision] = useState<MinimumVersionDecision>();
  const [loading, setLoading] = useState(false);
  const newestLoad = useRef(0);
  const version = getMobileAppVersion();

  const load = useCallback(async () => {
    newestLoad.current += 1;
    const thisLoad = newestLoad.current;
    setLoading(true);
    const loaded = await loadMinimumVersionDecision('android', version, {
      allowUnavailable: allowsUnavailableVersionCheck(updateChannel()),
      locale,
    });
    if (thisLoad !== newestLoad.current) return;
    setDecision(loaded);
    setLoading(false);
  }, [locale, version]);

  useEffect(() => {
    const timer = setTimeout(() => void load(), 0);
    return () => clearTimeout(timer);
  }, [load]);

  return { decision, loading, reload: load };
}
