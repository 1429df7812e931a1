import type { PaymentReturnLocator } from '../paymentTypes';
import { PaymentPoller, type StatusResponse, type UpdateListener } from './PaymentPoller';

const pollers = new Map<string, PaymentPoller>();

/**
 * Subscribes to the status of a payment. Subscribers to the same payment share one poller, which
 * replays its last update to new ones until all have unsubscribed.
 */
export function subscribePaymentReturnPolling(
  locator: PaymentReturnLocator,
  fetchStatus: (locator: PaymentReturnLocator) => Promise<StatusResponse>,
  listener: UpdateListener,
): () => void {
  const key = [locator.orderId, locator.sessionId, locator.result].join('\0');
  const poller = pollers.get(key) ?? new PaymentPoller(key, () => fetchStatus(locator));
  pollers.set(key, poller);
  // Wrapped, because the same function may subscribe twice.
  const subscription: UpdateListener = (update) => listener(update);
  poller.listeners.add(subscription);
  if (poller.lastUpdate) listener(poller.lastUpdate);
  else void poller.run();

  return () => {
    if (!poller.listeners.delete(subscription) || poller.listeners.size > 0) return;
    poller.stop();
    pollers.delete(key);
  };
}
