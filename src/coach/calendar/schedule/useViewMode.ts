import { useEffect, useState } from 'react';

import { oneOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';

import { VIEW_MODES, type ViewMode } from './period';

const STORAGE_KEY = 'alpinix.coachSchedule.view';

/** The view that the coach chose last. A store that fails only costs the remembering. */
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
