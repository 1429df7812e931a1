import { useState } from 'react';

import { useOneAtATime } from '@/runtime/useOneAtATime';

/** A button's way to a thread; `failed` stands until the next try. */
export function useThreadOpening(openThread: () => Promise<boolean>) {
  const { busy, run } = useOneAtATime();
  const [failed, setFailed] = useState(false);
  const open = () =>
    void run(async () => {
      setFailed(false);
      setFailed(!(await openThread()));
    });
  return { busy, failed, open };
}
