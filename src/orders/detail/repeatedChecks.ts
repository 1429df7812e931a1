const FIRST_DELAYS_MS = [2_500, 4_000, 4_000, 5_000, 5_000, 5_000];

/**
 * Runs a check again and again, each after a wait that begins when the one before has ended. After
 * the first few, `laterMs` is the wait; without it the checks end. Returns what stops them.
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
