/*
 * Fills the shared `PreferencePage` with the supported locales. The names come from `language.`
 * texts in the current locale, so they are translated along with the page.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { SUPPORTED_LOCALES } from '@/i18n/locales';

import { PreferencePage } from './PreferencePage';

export function LanguageScreen() {
  const { locale, setLocale, t } = useI18n();
  return (
    <PreferencePage
      codes={SUPPORTED_LOCALES}
      current={locale}
      footnote={t('navigation.language.preferenceNote')}
      icon="language-outline"
      nameOf={(code) => t(`language.${code}`)}
      onChoose={setLocale}
      subject="language"
    />
  );
}
