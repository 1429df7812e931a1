import { numberFormat } from '@/domain/formatters';

/**
 * An amount in the currency in which it is paid, never converted. A currency that the device does
 * not know keeps its code.
 */
export function formatMoney(
  amount: number | null | undefined,
  currency: string | null | undefined,
  locale: string,
): string {
  if (amount === null || amount === undefined || !currency) return '-';
  const code = currency.toUpperCase();
  try {
    return numberFormat(locale, {
      style: 'currency',
      currency: code,
      maximumFractionDigits: code === 'JPY' ? 0 : 2,
    }).format(amount);
  } catch {
    return `${code} ${amount}`;
  }
}
