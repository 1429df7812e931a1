import { useI18n } from '@/i18n/I18nProvider';
import { RETRY_TEXTS } from '@/i18n/startupTexts';

import { StartupError } from './StartupError';

/** Replaces every page while no language could be loaded, because their texts are missing. */
export function LocaleError({ onRetry }: { onRetry?: () => void }) {
  const { locale, t, retryLoad } = useI18n();
  return (
    <StartupError
      description={t('common.startupLocaleErrorBody')}
      onRetry={() => {
        retryLoad();
        onRetry?.();
      }}
      retryLabel={RETRY_TEXTS[locale]}
      title={t('common.startupLocaleErrorTitle')}
    />
  );
}
