import { useEffect, useState } from 'react';

import { keyValueStore } from '@/platform/keyValueStore';
import { useAuth } from '@/session/AuthProvider';

/**
 * Returns whether the user has dismissed the invitation at a place. Until the stored value is
 * known, it counts as dismissed.
 */
export function useDismissal(place: string) {
  const key = `notification-opt-in-dismissed:${useAuth().user?.id ?? 'guest'}:${place}`;
  const [openKey, setOpenKey] = useState<string>();
  useEffect(() => {
    let isCurrent = true;
    keyValueStore.getItem(key).then(
      (value) => isCurrent && setOpenKey(value === '1' ? undefined : key),
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);

  return {
    dismissed: openKey !== key,
    dismiss() {
      setOpenKey(undefined);
      keyValueStore.setItem(key, '1').catch(() => undefined);
    },
  };
}
