let pending = new AbortController();

/** Aborts when the pending calls to the sign-in service must no longer sign anybody in. */
export function signInCallsSignal(): AbortSignal {
  return pending.signal;
}

/**
 * Aborts the pending calls to the sign-in service. Otherwise the client library would store the
 * session of a late response, even if another user has signed in since. Refreshes are not aborted:
 * the library checks itself that their session is still the stored one.
 */
export function endSignInCalls(): void {
  pending.abort();
  pending = new AbortController();
}
