import { useCallback } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { fetchCoachOperations } from '../coachOperationsApi';
import type { CoachOperationsBootstrap } from '../records/operationsRecord';

/** An old schedule is still useful, but outdated amounts could be mistaken for current ones. */
function withoutIncome(record: CoachOperationsBootstrap): CoachOperationsBootstrap {
  return { ...record, overview: { ...record.overview, income: undefined } };
}

/** Loads the coach's day in the language of the app. */
export function useCoachOperations() {
  const { locale } = useI18n();
  const load = useCallback(
    async (signal: AbortSignal) => {
      const loaded = await fetchCoachOperations(locale, signal);
      if (loaded.ok) trackMobileEvent('coach_workspace_viewed', { gate: loaded.data.stage.gate });
      return loaded;
    },
    [locale],
  );
  const { data, error, loading, retry } = useRecord('coach:operations', load, {
    changedWith: 'orders',
  });
  const failed = error !== undefined;
  return { record: data && failed ? withoutIncome(data) : data, failed, loading, retry };
}
