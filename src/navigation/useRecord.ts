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
  take: (data: Data) => void;
}

/**
 * The record that a page shows, kept up to date as in `usePageLoad`. Another key is another record,
 * which starts anew. Keep `load` between renders: a new one, such as one for another language, loads
 * the same record again.
 */
export function useRecord<Data, Failure>(
  key: string,
  load: LoadRecord<Data, Failure>,
  records?: ChangedRecords,
): PageRecord<Data, Failure> {
  // eslint-disable-next-line react-hooks/exhaustive-deps -- see above.
  const loader = useMemo(() => new RecordLoader<Data, Failure>(), [key]);
  const refresh = useCallback(() => loader.refresh(load), [loader, load]);
  usePageLoad(key, refresh, records);
  useEffect(() => () => loader.close(), [loader]);
  return {
    ...useHeldState(loader.state),
    refresh,
    retry: useCallback(() => void loader.retry(load), [loader, load]),
    take: useCallback((data: Data) => loader.take(data), [loader]),
  };
}
