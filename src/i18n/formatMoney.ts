import { numberFormat } from '@/domain/formatters';

/**
 * Formats an amount in the currency of the payment, without converting it. Currencies that the
 * device does not know are shown with their code.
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
