import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useOneAtATime } from '@/runtime/useOneAtATime';

import type { OpeningPage } from './bookingMoves';

/** Opens a message thread from a button. `failed` stays true until the next attempt. */
export function useThreadOpening(openThread: (page: OpeningPage) => Promise<boolean>) {
  const page = useNavigation();
  const { busy, run } = useOneAtATime();
  const [failed, setFailed] = useState(false);
  const open = () =>
    void run(async () => {
      setFailed(false);
      setFailed(!(await openThread(page)));
    });
  return { busy, failed, open };
}
