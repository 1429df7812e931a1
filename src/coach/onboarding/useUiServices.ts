import { useLayoutEffect, useMemo, useState } from 'react';

import { type Translate, useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { ObservableState } from '@/runtime/ObservableState';
import { type DialogApi, useDialog } from '@/ui/overlays/DialogProvider';
import { type ToastApi, useToast } from '@/ui/overlays/ToastProvider';

/** Lets code outside React translate texts, show messages, and ask the user. */
export interface UiServices extends ToastApi, DialogApi {
  t: Translate;
  locale: () => Locale;
}

/** The returned object never changes, but always uses the current language. */
export function useUiServices(): UiServices {
  const { t, locale } = useI18n();
  const { show } = useToast();
  const { ask } = useDialog();
  const [now] = useState(() => new ObservableState({ t, locale, show, ask }));
  useLayoutEffect(() => now.change({ t, locale, show, ask }), [now, t, locale, show, ask]);
  return useMemo<UiServices>(
    () => ({
      t: (key) => now.read().t(key),
      locale: () => now.read().locale,
      show: (message, variant) => now.read().show(message, variant),
      ask: (question) => now.read().ask(question),
    }),
    [now],
  );
}
