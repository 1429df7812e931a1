import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { RunSheetRequest } from '../../common/SheetRequestContext';
import type { BarEntry, OrderDetailSheet } from './barEntries';

/** The last request of the open sheet. */
interface SheetRequest {
  isRunning?: boolean;
  refusal?: string | undefined;
  /** The sheet was closed before the response arrived. */
  isLate?: boolean;
}

/** Tracks which sheet of an order is open, and provides the props that the sheets share. */
export function useSheetHost(entries: readonly BarEntry[]) {
  const { t } = useI18n();
  const toast = useToast();
  const [opened, setOpened] = useState<OrderDetailSheet>();
  const request = useRef<SheetRequest>({});

  // Another person or the clock was faster, or a request succeeded whose response was lost. The new
  // status alone could read as if the user's action had worked.
  const [outdatedSheets, setOutdatedSheets] = useState(0);
  if (opened && !entries.some(({ sheet }) => sheet === opened)) {
    setOpened(undefined);
    setOutdatedSheets(outdatedSheets + 1);
  }
  const explain = useEffectEvent(() => {
    const { isRunning, refusal } = request.current;
    if (isRunning) request.current.isLate = true;
    else toast.show(refusal ?? t('orders.toast.changed'), refusal ? 'error' : 'info');
  });
  useEffect(() => {
    if (outdatedSheets > 0) explain();
  }, [outdatedSheets]);

  const runRequest = useCallback<RunSheetRequest>(
    async (send, refusalOf) => {
      const running: SheetRequest = { isRunning: true };
      request.current = running;
      const result = await send();
      const refusal = refusalOf(result);
      if (refusal && running.isLate) toast.show(refusal, 'error');
      Object.assign(running, { isRunning: false, refusal });
      return result;
    },
    [toast],
  );

  const close = () => setOpened(undefined);
  function finish(text: MessageKey) {
    close();
    toast.show(t(text), 'success');
  }
  const shown = (sheet: OrderDetailSheet) => ({ visible: sheet === opened, onClose: close });
  return {
    open(sheet: OrderDetailSheet) {
      request.current = {};
      setOpened(sheet);
    },
    close,
    shown,
    finish,
    runRequest,
    /** For sheets that always show the same message on success. */
    announced: (sheet: OrderDetailSheet, text: MessageKey) => ({
      ...shown(sheet),
      onSuccess: () => finish(text),
    }),
  };
}

export type SheetHost = ReturnType<typeof useSheetHost>;
