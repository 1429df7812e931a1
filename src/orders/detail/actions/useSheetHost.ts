import { useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { BarEntry, OrderDetailSheet } from './barEntries';

/** Which sheet of an order is open, and what the sheets get from the bar that opens them. */
export function useSheetHost(entries: readonly BarEntry[]) {
  const { t } = useI18n();
  const toast = useToast();
  const [opened, setOpened] = useState<OrderDetailSheet>();
  // The order has moved on: by a request whose response was lost, or by somebody else.
  if (opened && !entries.some(({ sheet }) => sheet === opened)) setOpened(undefined);

  const close = () => setOpened(undefined);
  function finish(text: MessageKey) {
    close();
    toast.show(t(text), 'success');
  }
  const shown = (sheet: OrderDetailSheet) => ({ visible: sheet === opened, onClose: close });
  return {
    open: setOpened,
    close,
    shown,
    finish,
    /** For a sheet whose success always has the same words. */
    announced: (sheet: OrderDetailSheet, text: MessageKey) => ({
      ...shown(sheet),
      onSuccess: () => finish(text),
    }),
  };
}

export type SheetHost = ReturnType<typeof useSheetHost>;
