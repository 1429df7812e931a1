import { useCallback } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

/**
 * Returns a function that waits for a request, shows a toast if it fails, and returns whether it
 * succeeded.
 */
export function useFailureToast() {
  const { t } = useI18n();
  const { show } = useToast();
  return useCallback(
    async (call: Promise<{ ok: boolean }>): Promise<boolean> => {
      const { ok } = await call;
      if (!ok) show(t('state.errorBody'), 'error');
      return ok;
    },
    [show, t],
  );
}
