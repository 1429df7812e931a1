import { useCallback, useEffect, useMemo } from 'react';

import { useObservableState } from '@/runtime/ObservableState';
import type { ChangedRecords } from '@/runtime/recordChanges';
import { type LoadRecord, RecordLoader, type RecordState } from '@/runtime/RecordLoader';

import { usePageLoad } from './usePageLoad';

interface PageRecord<Data, Failure> extends RecordState<Data, Failure> {
  /** For "Try again" and pull-to-refresh. */
  retry: () => void;
  /** For changes that the page cannot detect itself. */
  refresh: () => Promise<void>;
  /** Changes the record at once, for example after a write. */
  update: (change: (data: Data) => Data) => void;
}

interface RecordOptions {
  /** Also reloads whenever a screen has changed these records. */
  changedWith?: ChangedRecords;
  /** For records that hardly change: stops reloading after the first success. */
  once?: boolean;
}

/**
 * Loads the record of a page, and reloads it as described in `usePageLoad`. Another key means
 * another record, which starts empty. Memoize `load`: a new function, for example for another
 * language, reloads the same record.
 */
export function useRecord<Data, Failure>(
  key: string,
  load: LoadRecord<Data, Failure>,
  { changedWith, once = false }: RecordOptions = {},
): PageRecord<Data, Failure> {
  // eslint-disable-next-line react-hooks/exhaustive-deps -- see above.
  const loader = useMemo(() => new RecordLoader<Data, Failure>(), [key]);
  const refresh = useCallback(() => loader.refresh(load), [loader, load]);
  const refreshOnce = useCallback(() => loader.refreshOnce(load), [loader, load]);
  usePageLoad(key, once ? refreshOnce : refresh, changedWith);
  useEffect(() => () => loader.close(), [loader]);
  return {
    ...useObservableState(loader.state),
    refresh,
    retry: useCallback(() => void loader.retry(load), [loader, load]),
    update: useCallback((change: (data: Data) => Data) => loader.update(change), [loader]),
  };
}
