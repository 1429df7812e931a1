import { clamp } from '@/domain/clamp';

const MAX_RETRY_AFTER_MS = 5_000;
const FIRST_BACKOFF_MS = 250;
const MAX_BACKOFF_MS = 2_000;

/** Returns the wait that a Retry-After header asks for, in seconds or as a date. */
export function parseRetryAfter(
  value: string | null | undefined,
  now = Date.now(),
): number | undefined {
  if (!value) return undefined;
  const seconds = Number(value);
  const milliseconds = Number.isNaN(seconds) ? Date.parse(value) - now : seconds * 1_000;
  if (!Number.isFinite(milliseconds)) return undefined;
  return clamp(Math.ceil(milliseconds), 0, MAX_RETRY_AFTER_MS);
}

/**
 * Returns the wait before a retry, counted from 1. It is partly random, so that clients do not all
 * return at once.
 */
export function backoffBeforeRetry(retry: number): number {
  const backoff = Math.min(MAX_BACKOFF_MS, FIRST_BACKOFF_MS * 2 ** (retry - 1));
  return backoff + Math.floor(Math.random() * Math.max(1, Math.floor(backoff / 4)));
}
