let pending = new AbortController();

/** Aborts when what is being asked of the sign-in service must not sign anybody in any more. */
export function signInCallsSignal(): AbortSignal {
  return pending.signal;
}

/**
 * Ends the pending calls to the sign-in service. The client library would store the session of a late
 * response in the place of whoever is signed in by then. Only refreshes go on: the library checks for
 * itself whether their session is still the stored one.
 */
export function endSignInCalls(): void {
  pending.abort();
  pending = new AbortController();
}
