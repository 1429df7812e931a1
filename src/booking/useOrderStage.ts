import { useCallback } from 'react';

import { useRecord } from '@/navigation/useRecord';

import { fetchOrderStage } from './paymentApi';

const NO_ORDER = { ok: false, error: 'missing_order' } as const;

/** Loads the stage of an order for the named page; undefined until it has loaded. */
export function useOrderStage(page: string, orderId: string | undefined) {
  const load = useCallback(async () => (orderId ? fetchOrderStage(orderId) : NO_ORDER), [orderId]);
  const { data, error, refresh } = useRecord(`${page}:${orderId}`, load, { changedWith: 'orders' });
  return { stage: data, isSettled: Boolean(data ?? error), refresh };
}
