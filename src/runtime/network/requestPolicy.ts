import { clamp } from '@/domain/clamp';

export interface MobileFetchOptions {
  /** 0 to 2, and 1 by default. Only GET and HEAD requests are retried. */
  readonly maxRetries?: number;
  /** Includes the wait for a slot, all attempts and the waits between them. */
  readonly totalDeadlineMs?: number;
  /** Limits each attempt but the last, which may use the time that is left. */
  readonly attemptTimeoutMs?: number;
  /** Ends the request when the app changes between foreground and background. */
  readonly foregroundRequired?: boolean;
  /** `caller_managed` takes the request out of the circuit breaker. */
  readonly circuitBreaker?: 'caller_managed';
  /** Sends the request even while the device is known to be offline. */
  readonly allowOfflineProbe?: boolean;
  /** Fails with "missing_session" instead of sending the request when nobody is signed in. */
  readonly requiresSession?: boolean;
  readonly fetchImplementation?: FetchImplementation;
}

type FetchImplementation = (url: string, init: RequestInit) => Promise<Response>;

export const READ_DEADLINE_MS = 15_000;

const MAX_RETRIES = 2;
const READ_DEFAULTS = { totalDeadlineMs: READ_DEADLINE_MS, attemptTimeoutMs: 5_000 };
const WRITE_DEFAULTS = { totalDeadlineMs: 30_000, attemptTimeoutMs: 30_000 };

// Looked up at each call, because the platform may install its own `fetch` after this module has
// loaded. Without `omit`, the phone would store the web site's cookies and send them for the next
// user, too.
const platformFetch: FetchImplementation = (url, init) =>
  fetch(url, { ...init, credentials: 'omit' });

/** The policy of one request: the caller's options within the limits of its method. */
export function requestPolicy(method: string, options: MobileFetchOptions) {
  const isRead = method === 'GET' || method === 'HEAD';
  const defaults = isRead ? READ_DEFAULTS : WRITE_DEFAULTS;
  const totalDeadlineMs = Math.max(1, options.totalDeadlineMs ?? defaults.totalDeadlineMs);
  const attemptTimeoutMs = options.attemptTimeoutMs ?? defaults.attemptTimeoutMs;
  return {
    isRead,
    maxRetries: isRead ? clamp(options.maxRetries ?? 1, 0, MAX_RETRIES) : 0,
    totalDeadlineMs,
    attemptTimeoutMs: clamp(attemptTimeoutMs, 1, totalDeadlineMs),
    needsForeground: options.foregroundRequired ?? isRead,
    usesCircuit: isRead && options.circuitBreaker !== 'caller_managed',
    allowsOfflineProbe: options.allowOfflineProbe === true,
    send: options.fetchImplementation ?? platformFetch,
  };
}

export type RequestPolicy = ReturnType<typeof requestPolicy>;
