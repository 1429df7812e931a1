import { useEffect, useState } from 'react';

/**
 * Returns the latest result of `load`, which is called again whenever the function changes, so
 * memoize it. The previous result stays until the next one arrives, and outdated results are
 * ignored. With `waitMs`, only a function that stays the same for that long is called.
 */
export function useLatestResult<Result>(
  load: (() => Promise<Result>) | undefined,
  initial: Result,
  waitMs = 0,
): Result {
  const [result, setResult] = useState(initial);
  useEffect(() => {
    if (!load) return;
    let isNewest = true;
    const timer = setTimeout(() => {
      void load().then((newest) => isNewest && setResult(newest));
    }, waitMs);
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [load, waitMs]);
  return result;
}
