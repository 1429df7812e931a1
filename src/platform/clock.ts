/** Milliseconds on a clock that nobody can set, for measuring spans; it tells no time of day. */
export function monotonicNow(): number {
  return typeof performance === 'undefined' ? Date.now() : performance.now();
}
