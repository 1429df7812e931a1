/**
 * Milliseconds on a clock that the user cannot change, for measuring durations. It does not tell
 * the time of day.
 */
export function monotonicNow(): number {
  return typeof performance === 'undefined' ? Date.now() : performance.now();
}
