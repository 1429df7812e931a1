import { addDaysToDateKey, utcDateKey } from '@/domain/dateKeys';

import type { OrderSlot } from '../../orderTypes';
import type { OpenSlot } from '../../records/reschedule';

const RAIL_DAYS = 21;
const RAIL_DAYS_BEFORE_LESSON = 10;

/**
 * Returns the dates that can be selected: 21 days, from tomorrow in UTC or from ten days before the
 * first lesson, whichever is later. If the last lesson is later still, they go on until then.
 */
export function railDateKeys(now: number, lessonDates: readonly string[]): string[] {
  const tomorrow = addDaysToDateKey(utcDateKey(now), 1);
  const [firstLesson = tomorrow] = lessonDates;
  const nearLesson = addDaysToDateKey(firstLesson, -RAIL_DAYS_BEFORE_LESSON);
  const first = nearLesson > tomorrow ? nearLesson : tomorrow;
  const lastLesson = lessonDates.at(-1) ?? first;
  const dates: string[] = [];
  for (let date = first; dates.length < RAIL_DAYS || date <= lastLesson;) {
    dates.push(date);
    date = addDaysToDateKey(date, 1);
  }
  return dates;
}

/** Rounded, because thirds of an hour do not add up exactly. */
export function hoursOf(slots: readonly OpenSlot[]): number {
  return Math.round(slots.reduce((sum, { hours }) => sum + hours, 0) * 100) / 100;
}

/** Returns whether two lists contain the same times, in any order. */
export function areSameTimes(some: readonly OrderSlot[], others: readonly OrderSlot[]): boolean {
  return (
    some.length === others.length &&
    some.every((slot) => others.some((other) => isSameTime(slot, other)))
  );
}

export const isSameTime = (a: OrderSlot, b: OrderSlot): boolean =>
  Date.parse(a.start) === Date.parse(b.start) && Date.parse(a.end) === Date.parse(b.end);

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
