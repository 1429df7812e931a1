import { useCallback } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';

/** For what is done without waiting for it: says so if it fails, and gives whether it worked. */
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
