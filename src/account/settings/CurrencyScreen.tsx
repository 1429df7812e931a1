/*
 * Fills the shared `PreferencePage` with the display currencies, taking the current one and its
 * setter from `useCurrency`. Every code is also part of a translation key, so a new currency needs
 * a text under `currency.`.
 */
import { DISPLAY_CURRENCY_CODES } from '@/i18n/currencyConversion';
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';

import { PreferencePage } from './PreferencePage';

export function CurrencyScreen() {
  const { t } = useI18n();
  const { currency, setCurrency } = useCurrency();
  return (
    <PreferencePage
      codes={DISPLAY_CURRENCY_CODES}
      current={currency}
      footnote={t('currency.description')}
      icon="cash-outline"
      nameOf={(code) => t(`currency.${code}`)}
      onChoose={setCurrency}
      subject="currency"
    />
  );
}
