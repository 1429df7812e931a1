import { useCurrency } from '@/i18n/CurrencyProvider';

import type { OrderDetail } from '../orderTypes';

/** Returns a function that formats an amount of the order in the display currency. */
export function useOrderMoney({ currency }: OrderDetail) {
  const { formatCurrency } = useCurrency();
  return (amount: number | undefined) => formatCurrency(amount, currency);
}
