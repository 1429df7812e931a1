export type NetworkFailureKind =
  'offline' | 'server' | 'timeout' | 'aborted' | 'auth' | 'rate_limited' | 'invalid_response';

/** Whether no usable response arrived, for any reason or for the given one. */
export function isNetworkError(code: string | undefined, kind?: NetworkFailureKind): boolean {
  return kind ? code === networkFailure(kind).error : Boolean(code?.startsWith('network_'));
}

export interface NetworkFailure {
  readonly ok: false;
  /**
   * Without a response 0, except 401 when nobody is signed in and 429 for a read that was not sent
   * because the server had asked for fewer requests.
   */
  readonly status: number;
  readonly error: string;
  readonly failure: NetworkFailureKind;
  readonly retryAfterMs?: number | undefined;
}

const RETRYABLE_STATUSES = [408, 429, 500, 502, 503, 504];

export function isRetryableStatus(status: number): boolean {
  return RETRYABLE_STATUSES.includes(status);
}

export function classifyNetworkStatus(status: number): NetworkFailureKind {
  if (status === 401 || status === 403) return 'auth';
  if (status === 429) return 'rate_limited';
  if (status === 408 || status >= 500) return 'server';
  return 'invalid_response';
}

/** Certainly nobody is signed in. */
export const MISSING_SESSION: NetworkFailure = {
  ok: false,
  status: 401,
  error: 'missing_session',
  failure: 'auth',
};

export function networkFailure(failure: NetworkFailureKind, status = 0): NetworkFailure {
  return { ok: false, status, error: `network_${failure}`, failure };
}
