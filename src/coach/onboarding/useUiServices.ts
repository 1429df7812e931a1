import { useLayoutEffect } from 'react';

import { type Translate, useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { type DialogApi, useDialog } from '@/ui/overlays/DialogProvider';
import { type ToastApi, useToast } from '@/ui/overlays/ToastProvider';

/** Lets code outside React translate texts, show messages, and ask the user. */
export interface UiServices extends ToastApi, DialogApi {
  t: Translate;
  locale: () => Locale;
}

/** What the newest page got from the app's providers. Uploads that outlast their page use it, too. */
let newest: Omit<UiServices, 'locale'> & { locale: Locale };

const services: UiServices = {
  t: (key) => newest.t(key),
  locale: () => newest.locale,
  show: (message, variant) => newest.show(message, variant),
  ask: (question) => newest.ask(question),
};

/** The returned object never changes, but always uses the current language. */
export function useUiServices(): UiServices {
  const { t, locale } = useI18n();
  const { show } = useToast();
  const { ask } = useDialog();
  useLayoutEffect(() => {
    newest = { t, locale, show, ask };
  }, [t, locale, show, ask]);
  return services;
}
