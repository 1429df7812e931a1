import { useI18n } from '@/i18n/I18nProvider';

import { moneyText } from './businessTexts';
import type { MoneyUnit } from './records/walletRecords';

/** Returns a function that formats amounts of one currency in the app's language. */
export function useMoneyText(unit: MoneyUnit): (amountMinor: number) => string {
  const { locale } = useI18n();
  return (amountMinor) => moneyText(amountMinor, unit, locale);
}
