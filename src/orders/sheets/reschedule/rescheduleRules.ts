import { addDaysToDateKey, utcDateKey } from '@/domain/dateKeys';

import type { OpenSlot } from '../../records/reschedule';

const RAIL_DAYS = 21;

/** Returns the dates that can be selected: the 21 days after today in UTC. */
export function railDateKeys(now: number): string[] {
  const today = utcDateKey(now);
  return Array.from({ length: RAIL_DAYS }, (_, place) => addDaysToDateKey(today, place + 1));
}

/** Rounded, because thirds of an hour do not add up exactly. */
export function hoursOf(slots: readonly OpenSlot[]): number {
  return Math.round(slots.reduce((sum, { hours }) => sum + hours, 0) * 100) / 100;
}

/** The new lesson must be at least as long as the booked one. */
export function isEnough(chosen: readonly OpenSlot[], orderHours: number): boolean {
  return chosen.length > 0 && hoursOf(chosen) >= orderHours;
}

type ReschedulePriceChange =
  | { kind: 'topup' | 'decrease' | 'unchanged'; amount: number; currency: string }
  | { kind: 'invalid'; reason: 'invalid_amount' | 'invalid_currency' | 'currency_mismatch' };

const isAmount = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0;

function currencyOf(value: unknown): string | undefined {
  const code = typeof value === 'string' ? value.trim().toUpperCase() : '';
  return /^[A-Z]{3}$/.test(code) ? code : undefined;
}

export function classifyReschedulePriceChange(
  prices: Record<'originalPayable' | 'newPayable' | 'orderCurrency' | 'previewCurrency', unknown>,
): ReschedulePriceChange {
  const { originalPayable, newPayable } = prices;
  if (!isAmount(originalPayable) || !isAmount(newPayable)) {
    return { kind: 'invalid', reason: 'invalid_amount' };
  }
  const currency = currencyOf(prices.orderCurrency);
  const previewCurrency = currencyOf(prices.previewCurrency);
  if (!currency || !previewCurrency) return { kind: 'invalid', reason: 'invalid_currency' };
  if (currency !== previewCurrency) return { kind: 'invalid', reason: 'currency_mismatch' };
  const amount = Math.abs(newPayable - originalPayable);
  if (amount === 0) return { kind: 'unchanged', amount, currency };
  return { kind: newPayable > originalPayable ? 'topup' : 'decrease', amount, currency };
}
