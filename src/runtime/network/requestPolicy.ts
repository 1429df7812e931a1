import { clamp } from '@/domain/clamp';

export interface MobileFetchOptions {
  /** 0 to 2, and 1 by default. Only GET and HEAD requests are retried. */
  readonly maxRetries?: number;
  /** Includes the wait for a slot, all attempts and the waits between them. */
  readonly totalDeadlineMs?: number;
  /** Ends the request when the app changes between foreground and background. */
  readonly foregroundRequired?: boolean;
  /** `caller_managed` takes the request out of the circuit breaker. */
  readonly circuitBreaker?: 'caller_managed';
  /** Sends the request even while the device is known to be offline. */
  readonly allowOfflineProbe?: boolean;
  /** Fails with "missing_session" instead of sending the request when nobody is signed in. */
  readonly requiresSession?: boolean;
}

export const READ_DEADLINE_MS = 15_000;

const MAX_RETRIES = 2;
const WRITE_DEADLINE_MS = 30_000;

/** The policy of one request: the caller's options within the limits of its method. */
export function requestPolicy(method: string, options: MobileFetchOptions) {
  const isRead = method === 'GET' || method === 'HEAD';
  const deadlineMs = isRead ? READ_DEADLINE_MS : WRITE_DEADLINE_MS;
  return {
    isRead,
    maxRetries: isRead ? clamp(options.maxRetries ?? 1, 0, MAX_RETRIES) : 0,
    totalDeadlineMs: options.totalDeadlineMs ?? deadlineMs,
    needsForeground: options.foregroundRequired ?? isRead,
    usesCircuit: isRead && options.circuitBreaker !== 'caller_managed',
    allowsOfflineProbe: options.allowOfflineProbe === true,
  };
}

export type RequestPolicy = ReturnType<typeof requestPolicy>;
