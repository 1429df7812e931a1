import { useEffect, useState } from 'react';

import { oneOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

import { VIEW_MODES, type ViewMode } from './period';

const STORAGE_KEY = 'alpinix.coachSchedule.view';

/** The view mode, remembered for the next visit. If storage fails, the mode is not remembered. */
export function useViewMode(): [ViewMode, (mode: ViewMode) => void] {
  const [mode, setMode] = useState<ViewMode>();
  useEffect(() => {
    keyValueStore.getItem(STORAGE_KEY).then(
      (stored) => setMode((chosen) => chosen ?? oneOf(VIEW_MODES, stored)),
      () => undefined,
    );
  }, []);
  const choose = (chosen: ViewMode) => {
    setMode(chosen);
    keyValueStore.setItem(STORAGE_KEY, chosen).catch(() => undefined);
  };
  return [mode ?? 'threeDays', choose];
}
