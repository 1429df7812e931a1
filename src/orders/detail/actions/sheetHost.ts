import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import type { OrderDetailSheet } from './barEntries';

/** What the sheets of an order get from the bar that opens them. */
export function sheetHost(
  openSheet: OrderDetailSheet | undefined,
  close: () => void,
  onFinished: (toast?: MessageKey) => void,
) {
  const shown = (sheet: OrderDetailSheet) => ({ visible: sheet === openSheet, onClose: close });
  function finish(toast?: MessageKey) {
    close();
    onFinished(toast);
  }
  return {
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

export type SheetHost = ReturnType<typeof sheetHost>;
