import { useCurrency } from '@/i18n/CurrencyProvider';

import type { OrderDetail } from '../orderTypes';

/** Writes an amount of the order in the display currency. */
export function useOrderMoney({ currency }: OrderDetail) {
  const { formatCurrency } = useCurrency();
  return (amount: number | undefined) => formatCurrency(amount, currency);
}
