import { useEffect, useState } from 'react';

import { keyValueStore } from '@/platform/keyValueStore';

import { VIEW_MODES, type ViewMode } from './period';

const STORAGE_KEY = 'alpinix.coachSchedule.view';

/** The view that the coach chose last. A store that fails only costs the remembering. */
export function useViewMode(): [ViewMode, (mode: ViewMode) => void] {
  const [mode, setMode] = useState<ViewMode>();
  useEffect(() => {
    keyValueStore.getItem(STORAGE_KEY).then(
      (stored) => setMode((chosen) => chosen ?? VIEW_MODES.find((known) => known === stored)),
      () => undefined,
    );
  }, []);
  const choose = (chosen: ViewMode) => {
    setMode(chosen);
    keyValueStore.setItem(STORAGE_KEY, chosen).catch(() => undefined);
  };
  return [mode ?? 'threeDays', choose];
}
