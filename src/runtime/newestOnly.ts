/**
 * Runs the work for one value at a time. Of the values that arrive meanwhile only the newest is
 * processed afterwards, so the last value passed is always the last one processed.
 */
export function newestOnly<Value>(work: (value: Value) => Promise<void>) {
  let running = false;
  let waiting: { value: Value } | undefined;

  return async (value: Value): Promise<void> => {
    waiting = { value };
    if (running) return;
    running = true;
    try {
      while (waiting) {
        const next: { value: Value } = waiting;
        waiting = undefined;
        await work(next.value).catch(() => undefined);
      }
    } finally {
      running = false;
    }
  };
}
