const MAX_WAIT_MS = 1000;

/** Runs the work when the app is idle. Returns a function that cancels it. */
export function whenIdle(work: () => void): () => void {
  if (typeof requestIdleCallback === 'undefined') {
    const timer = setTimeout(work, 0);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(work, { timeout: MAX_WAIT_MS });
  return () => cancelIdleCallback(request);
}
