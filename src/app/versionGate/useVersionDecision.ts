import { useCallback, useEffect, useRef, useState } from 'react';

import type { Locale } from '@/i18n/locales';
import { updateChannel } from '@/platform/device/updateChannel';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { useObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';
import {
  allowsUnavailableVersionCheck,
  loadMinimumVersionDecision,
  type MinimumVersionDecision,
} from '@/runtime/release/releasePolicy';

/**
 * Decides whether the installed version may run, with a release note in the given language. The
 * last decision stays while it is checked again, and changes if a newer policy arrives later. If the
 * check was not possible, it is repeated when the app or the connection returns.
 */
export function useVersionDecision(locale: Locale) {
  const [loader] = useState(() => new RecordLoader<MinimumVersionDecision, never>());
  const version = getMobileAppVersion();
  const newestCheck = useRef(0);
  const load = useCallback(async () => {
    const check = (newestCheck.current += 1);
    const decision = await loadMinimumVersionDecision('android', version, {
      allowUnavailable: allowsUnavailableVersionCheck(updateChannel()),
      locale,
      onNewer: (newer) => {
        if (check === newestCheck.current) loader.take(newer);
      },
    });
    return { ok: true, data: decision } as const;
  }, [loader, locale, version]);

  useEffect(() => {
    const timer = setTimeout(() => void loader.refresh(load), 0);
    return () => clearTimeout(timer);
  }, [load, loader]);

  const { data: decision, loading } = useObservableState(loader.state);
  const isUnavailable = decision?.kind === 'configuration_error';
  useEffect(
    () =>
      isUnavailable
        ? mobileNetworkRuntime.subscribeForeground('version:decision', () => loader.refresh(load))
        : undefined,
    [isUnavailable, load, loader],
  );
  return { decision, loading, reload: () => void loader.retry(load) };
}
