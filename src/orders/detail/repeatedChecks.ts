const FIRST_DELAYS_MS = [2_500, 4_000, 4_000, 5_000, 5_000, 5_000];

/**
 * Repeats a check with a delay between the end of one and the start of the next. After the first
 * few checks, the delay is `laterMs`; without it, the checks end. Returns a function that stops
 * them.
 */
export function repeatedChecks(check: () => Promise<unknown>, laterMs?: number): () => void {
  let isStopped = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function plan([delay = laterMs, ...laterDelays]: number[]): void {
    if (delay === undefined || isStopped) return;
    timer = setTimeout(() => void check().then(() => plan(laterDelays)), delay);
  }

  plan(FIRST_DELAYS_MS);
  return () => {
    isStopped = true;
    clearTimeout(timer);
  };
}
