import { useSecondClock } from './useSecondClock';

/**
 * Returns the whole seconds until a time (0 for none), updated on the screen. The clock may be up
 * to a second old, so a component that switches to another time needs a new key.
 */
export function useRemainingSeconds(until: number): number {
  const now = useSecondClock(until || undefined);
  return Math.max(0, Math.ceil((until - now) / 1000));
}
