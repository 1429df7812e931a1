import { HOUR_MS } from '@/domain/durations';
import { monotonicNow } from '@/platform/clock';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { recordChanges } from '@/runtime/recordChanges';

import { fetchOrderVersion } from './paymentApi';

/** The times between two checks, a minute in all. */
const WAITS_MS = [2_000, 3_000, 5_000, 10_000, 20_000, 20_000];

let timer: ReturnType<typeof setTimeout> | undefined;

function repeat(check: () => Promise<void>, [wait, ...laterWaits] = WAITS_MS): void {
  clearTimeout(timer);
  if (wait === undefined) return;
  timer = setTimeout(() => {
    void check();
    repeat(check, laterWaits);
  }, wait);
}

/**
 * Checks an order for a minute after its payer's return, whatever the payment SDK has reported: the server
 * may hear of a charge only some time later. Starts over each time the app returns within the next hour,
 * because the payer may come from a checkout page or from Alipay.
 */
export function followPayment(orderId: string): void {
  let version: string | undefined;
  async function check(isFirst = false) {
    const order = await fetchOrderVersion(orderId);
    if (!order.ok || order.data === version) return;
    version = order.data;
    if (!isFirst) recordChanges.notify('orders');
  }

  const startedAt = monotonicNow();
  const unsubscribe = mobileNetworkRuntime.subscribeForeground('follow-payment', () => {
    if (monotonicNow() - startedAt > HOUR_MS) unsubscribe();
    else repeat(check);
  });
  const end = () => {
    unsubscribe();
    clearTimeout(timer);
  };
  signedInUserSignal().addEventListener('abort', end, { once: true });
  // The pages load the order now, so only later changes concern them.
  void check(true);
  recordChanges.notify('orders');
  repeat(check);
}
