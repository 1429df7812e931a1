import { useCallback } from 'react';

import { useRecord } from '@/navigation/useRecord';

import { fetchOrderStage } from './paymentService';

const NO_ORDER = { ok: false, error: 'missing_order' } as const;

/** How far an order has come, for a page of the given name; nothing until that is known. */
export function useOrderStage(page: string, orderId: string | undefined) {
  const load = useCallback(async () => (orderId ? fetchOrderStage(orderId) : NO_ORDER), [orderId]);
  const { data, error } = useRecord(`${page}:${orderId}`, load, { changedWith: 'orders' });
  return { stage: data, isAsked: Boolean(data ?? error) };
}
