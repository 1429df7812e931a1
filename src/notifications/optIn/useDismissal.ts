import { useEffect, useState } from 'react';

import { StoredRecord } from '@/runtime/storage/StoredRecord';
import { useAuth } from '@/session/AuthProvider';

const dismissalOf = (id: string) =>
  new StoredRecord({
    name: 'notification-opt-in-dismissed:',
    id,
    read: (stored) => (stored === 1 ? 1 : undefined),
  });

/**
 * Returns whether the user has dismissed the invitation at a place. Until the stored value is
 * known, it counts as dismissed.
 */
export function useDismissal(place: string) {
  const id = `${useAuth().user?.id ?? 'guest'}:${place}`;
  const [openId, setOpenId] = useState<string>();
  useEffect(() => {
    let isCurrent = true;
    void dismissalOf(id)
      .change((stored) => stored)
      .then(({ value, isStored: isKnown }) => {
        if (isCurrent && isKnown) setOpenId(value ? undefined : id);
      });
    return () => {
      isCurrent = false;
    };
  }, [id]);

  return {
    dismissed: openId !== id,
    dismiss() {
      setOpenId(undefined);
      void dismissalOf(id).write(1);
    },
  };
}
