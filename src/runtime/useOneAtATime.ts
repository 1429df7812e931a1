import { useCallback, useRef, useState } from 'react';

export interface OneAtATime {
  /** For drawing. Two taps in one frame both see the old value: `run` and `isBusy` do not. */
  busy: boolean;
  isBusy: () => boolean;
  /** Does the work, unless earlier work still runs. */
  run: (work: () => Promise<unknown>) => Promise<void>;
}

/** Keeps a second press from starting what the first one is still doing. */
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
