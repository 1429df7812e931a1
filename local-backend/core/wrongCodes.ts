import { records, type State } from './State';

interface WrongCodes {
  count: number;
  since: number;
  /** No code is checked before this time. */
  waitUntil: number;
}

const REMEMBERED_MS = 10 * 60_000;

const wrongCodes = records(() => new Map<string, WrongCodes>());

/**
 * Recent wrong attempts for a phone number or an account. They are counted across all of its codes:
 * otherwise anybody could request new codes until a guess succeeds.
 */
export function wrongCodesFor(state: State, owner: string): WrongCodes {
  const known = wrongCodes(state).get(owner);
  const now = state.now();
  if (known && now - known.since < REMEMBERED_MS) return known;
  const none = { count: 0, since: now, waitUntil: 0 };
  wrongCodes(state).set(owner, none);
  return none;
}

export function forgetWrongCodes(state: State, owner: string): void {
  wrongCodes(state).delete(owner);
}
