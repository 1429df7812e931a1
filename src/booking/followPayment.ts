import { HOUR_MS } from '@/domain/durations';
import { monotonicNow } from '@/platform/clock';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { recordChanges } from '@/runtime/recordChanges';

/**
 * The times between two reloads, a minute in all. Each reload aborts the one before, so they leave enough
 * time for a slow line.
 */
const WAITS_MS = [5_000, 5_000, 10_000, 10_000, 10_000, 20_000];

let timer: ReturnType<typeof setTimeout> | undefined;

function reloadAgain([wait, ...laterWaits]: number[]): void {
  clearTimeout(timer);
  if (wait === undefined) return;
  timer = setTimeout(() => {
    recordChanges.notify('orders');
    reloadAgain(laterWaits);
  }, wait);
}

/**
 * Reloads orders for a minute after a payer's return, whatever the payment SDK has reported: the server
 * may hear of a charge only some time later. Starts over each time the app returns within the next hour,
 * because the payer may come from a checkout page or from Alipay.
 */
export function followPayment(): void {
  const startedAt = monotonicNow();
  const unsubscribe = mobileNetworkRuntime.subscribeForeground('follow-payment', () => {
    if (monotonicNow() - startedAt > HOUR_MS) unsubscribe();
    else reloadAgain(WAITS_MS);
  });
  const end = () => {
    unsubscribe();
    clearTimeout(timer);
  };
  signedInUserSignal().addEventListener('abort', end, { once: true });
  recordChanges.notify('orders');
  reloadAgain(WAITS_MS);
}
