import { useEffect, useState } from 'react';

/**
 * The answer to a question that changes. Each new `ask` is a new question: keep it between renders.
 * The last answer stays until the next one is there, and one that comes too late is dropped. With a
 * wait, only a question that stands for so long is asked.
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
