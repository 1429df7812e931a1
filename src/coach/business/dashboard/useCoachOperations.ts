import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { fetchCoachOperations } from '../coachOperationsApi';
import type { CoachOperationsBootstrap } from '../records/operationsRecord';

interface OperationsState {
  record?: CoachOperationsBootstrap | undefined;
  run?: 'loading' | 'refreshing';
  failed?: boolean;
}

/** An old schedule is still of use; old money figures would pass for current ones. */
function withoutIncome(record: CoachOperationsBootstrap): CoachOperationsBootstrap {
  return { ...record, overview: { ...record.overview, income: undefined } };
}

/** The coach's day, loaded anew on each focus and in each language. */
export function useCoachOperations() {
  const { locale } = useI18n();
  const [state, setState] = useState<OperationsState>({ run: 'loading' });
  const request = useRef<AbortController>(undefined);

  const load = useCallback(
    async (run: 'loading' | 'refreshing') => {
      request.current?.abort();
      request.current = new AbortController();
      const { signal } = request.current;
      setState(({ record }) => ({ record, run }));
      const answer = await fetchCoachOperations(locale, signal);
      if (signal.aborted) return;
      if (answer.ok) {
        setState({ record: answer.data });
        trackMobileEvent('coach_workspace_viewed', { gate: answer.data.stage.gate });
      } else {
        setState(({ record }) => ({ record: record && withoutIncome(record), failed: true }));
      }
    },
    [locale],
  );

  useFocusEffect(
    useCallback(() => {
      void load('loading');
      return () => request.current?.abort();
    }, [load]),
  );

  return { ...state, load: () => void load('loading'), refresh: () => void load('refreshing') };
}
