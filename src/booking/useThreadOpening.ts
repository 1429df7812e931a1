import { useState } from 'react';

import { useOneAtATime } from '@/runtime/useOneAtATime';

/** Opens a message thread from a button. `failed` stays true until the next attempt. */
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
