import { useCallback, useEffect, useMemo } from 'react';

import { useHeldState } from '@/runtime/heldState';
import type { ChangedRecords } from '@/runtime/recordChanges';
import { type LoadRecord, RecordLoader, type RecordState } from '@/runtime/recordLoader';

import { usePageLoad } from './usePageLoad';

export interface PageRecord<Data, Failure> extends RecordState<Data, Failure> {
  /** For "Try again" and for pulling down. */
  retry: () => void;
  /** For when something has happened that the page itself cannot notice. */
  refresh: () => Promise<void>;
  /** Shows a newer record at once, such as the response to a write. */
  update: (change: (data: Data) => Data) => void;
}

interface RecordOptions {
  /** Loads, too, whenever any screen has changed these records. */
  changedWith?: ChangedRecords;
  /** For what hardly changes while it is looked at: it is loaded until that has succeeded once. */
  once?: boolean;
}

/**
 * The record that a page shows, kept up to date as in `usePageLoad`. Another key is another record,
 * which starts anew. Keep `load` between renders: a new one, such as one for another language, loads
 * the same record again.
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
    ...useHeldState(loader.state),
    refresh,
    retry: useCallback(() => void loader.retry(load), [loader, load]),
    update: useCallback((change: (data: Data) => Data) => loader.update(change), [loader]),
  };
}
