import { useState } from 'react';

import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { recordChanges } from '@/runtime/recordChanges';

import type { OrderDetailSheet } from './barEntries';

/** Which sheet of an order is open, and what the sheets get from the bar that opens them. */
export function useSheetHost(onFinished: (toast?: MessageKey) => void) {
  const [opened, setOpened] = useState<{ sheet: OrderDetailSheet; revision: number }>();
  const close = () => setOpened(undefined);
  function finish(toast?: MessageKey) {
    close();
    onFinished(toast);
  }
  function giveUp() {
    // After a request that was refused or got no answer, the order may not be as the page has it.
    if (opened && opened.revision !== recordChanges.revision('orders')) finish();
    else close();
  }
  const shown = (sheet: OrderDetailSheet) => ({
    visible: sheet === opened?.sheet,
    onClose: giveUp,
  });
  return {
    open: (sheet: OrderDetailSheet) =>
      setOpened({ sheet, revision: recordChanges.revision('orders') }),
    close,
    shown,
    finish,
    /** For a sheet whose success always has the same words. */
    announced: (sheet: OrderDetailSheet, toast: MessageKey) => ({
      ...shown(sheet),
      onSuccess: () => finish(toast),
    }),
  };
}

export type SheetHost = ReturnType<typeof useSheetHost>;
