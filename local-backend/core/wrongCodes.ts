import { records, type State } from './state';

interface WrongCodes {
  count: number;
  since: number;
  /** No code is looked at before. */
  waitUntil: number;
}

const REMEMBERED_MS = 10 * 60_000;

const wrongCodes = records(() => new Map<string, WrongCodes>());

/**
 * The wrong codes that were lately given for a number or an account. They count for all its codes
 * together: who could ask for a new code to get new tries would find the right one in the end.
 */
export function wrongCodesFor(state: State, whom: string): WrongCodes {
  const known = wrongCodes(state).get(whom);
  const now = Date.now();
  if (known && now - known.since < REMEMBERED_MS) return known;
  const none = { count: 0, since: now, waitUntil: 0 };
  wrongCodes(state).set(whom, none);
  return none;
}

export function forgetWrongCodes(state: State, whom: string): void {
  wrongCodes(state).delete(whom);
}
