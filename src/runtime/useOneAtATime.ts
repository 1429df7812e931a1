import { useCallback, useRef, useState } from 'react';

export interface OneAtATime {
  /**
   * For rendering only: two taps in one frame both see the old value. `run` and `isBusy` are always
   * up to date.
   */
  busy: boolean;
  isBusy: () => boolean;
  /** Runs the work, unless earlier work is still running. */
  run: (work: () => Promise<unknown>) => Promise<void>;
}

/** Prevents a second press from repeating work that is still running. */
export function useOneAtATime(): OneAtATime {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const isBusy = useCallback(() => running.current, []);
  const run = useCallback<OneAtATime['run']>(async (work) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    try {
      await work();
    } finally {
      running.current = false;
      setBusy(false);
    }
  }, []);
  return { busy, isBusy, run };
}
