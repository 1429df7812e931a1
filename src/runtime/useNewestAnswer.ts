import { useEffect, useState } from 'react';

/**
 * Returns the latest result of `ask`, which is called again whenever the function changes, so
 * memoize it. The previous result stays until the next one arrives, and outdated results are
 * ignored. With `waitMs`, only a function that stays the same for that long is called.
 */
export function useNewestAnswer<Answer>(
  ask: (() => Promise<Answer>) | undefined,
  initial: Answer,
  waitMs = 0,
): Answer {
  const [answer, setAnswer] = useState(initial);
  useEffect(() => {
    if (!ask) return;
    let isNewest = true;
    const timer = setTimeout(() => {
      void ask().then((newest) => isNewest && setAnswer(newest));
    }, waitMs);
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [ask, waitMs]);
  return answer;
}
