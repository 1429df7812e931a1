import { useEffect, useState } from 'react';

import { oneOf } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { VIEW_MODES, type ViewMode } from './period';

const storedMode = new StoredRecord({
  name: 'alpinix.coachSchedule.view',
  isText: true,
  read: (stored) => oneOf(VIEW_MODES, stored),
});

/** The view mode, remembered for the next visit. If storage fails, the mode is not remembered. */
export function useViewMode(): [ViewMode, (mode: ViewMode) => void] {
  const [mode, setMode] = useState<ViewMode>();
  useEffect(() => {
    void storedMode.read().then((stored) => setMode((chosen) => chosen ?? stored));
  }, []);
  const choose = (chosen: ViewMode) => {
    setMode(chosen);
    void storedMode.write(chosen);
  };
  return [mode ?? 'threeDays', choose];
}
