import { useEffect, useState } from 'react';

import { keyValueStore } from '@/platform/keyValueStore';
import { useAuth } from '@/session/AuthProvider';

/** Whether the user has sent away the invitation at a place; so it counts until it is known. */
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
