import { abortable } from './abortSignals';
import { notifyListeners } from './notifyListeners';

export interface NetworkHealth {
  /** Null until reachability has been reported for the first time. */
  readonly online: boolean | null;
  readonly degraded: boolean;
  /** The number of API areas whose circuit breaker is open. */
  readonly affectedScopes: number;
}

type HealthSubscriber = (health: NetworkHealth) => void;

let online: boolean | null = null;
let affectedScopes = 0;
const subscribers = new Set<HealthSubscriber>();
let checkOffline = (): unknown => undefined;

function currentHealth(): NetworkHealth {
  return { online, degraded: affectedScopes > 0, affectedScopes };
}

function notifyNetworkHealth(): void {
  notifyListeners(subscribers, currentHealth());
}

export function knownOnline(): boolean | null {
  return online;
}

/** Sets what finds out whether a device that is reported as offline really is. */
export function setOfflineCheck(check: typeof checkOffline): void {
  checkOffline = check;
}

/** Whether a request cannot be sent now. If so, this starts the check for the next one. */
export function refusesRequests(): boolean {
  if (online !== false) return false;
  checkOffline();
  return true;
}

export function recordOnline(next: boolean): void {
  if (online === next) return;
  online = next;
  notifyNetworkHealth();
}

export function recordAffectedScopes(count: number): void {
  affectedScopes = count;
  notifyNetworkHealth();
}

/** Calls the subscriber at once and after every change. */
export function subscribeHealth(subscriber: HealthSubscriber): () => void {
  subscribers.add(subscriber);
  notifyListeners([subscriber], currentHealth());
  return () => {
    subscribers.delete(subscriber);
  };
}

/** Resolves once the device is not known to be offline, and rejects when the signal aborts. */
export function untilOnline(signal: AbortSignal): Promise<void> {
  let end = () => {};
  return abortable(signal, (done) => {
    end = subscribeHealth((health) => health.online !== false && done());
    return end;
  }).finally(() => end());
}
