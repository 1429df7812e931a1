import { useSecondClock } from './useSecondClock';

/**
 * The whole seconds until a time (0 for none), counted down on the screen. The clock may stand up to
 * a second behind: a component that counts to another time than before needs a new key.
 */
export function useRemainingSeconds(until: number): number {
  const now = useSecondClock(until || undefined);
  return Math.max(0, Math.ceil((until - now) / 1000));
}
