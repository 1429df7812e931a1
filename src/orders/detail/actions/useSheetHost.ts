import { useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

import type { BarEntry, OrderDetailSheet } from './barEntries';

/** Tracks which sheet of an order is open, and provides the props that the sheets share. */
export function useSheetHost(entries: readonly BarEntry[]) {
  const { t } = useI18n();
  const toast = useToast();
  const [opened, setOpened] = useState<OrderDetailSheet>();
  // The status has changed in the meantime, by another person or by a request whose response was
  // lost.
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
    /** For sheets that always show the same message on success. */
    announced: (sheet: OrderDetailSheet, text: MessageKey) => ({
      ...shown(sheet),
      onSuccess: () => finish(text),
    }),
  };
}

export type SheetHost = ReturnType<typeof useSheetHost>;
