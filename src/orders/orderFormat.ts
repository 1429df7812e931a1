// Formats money, times and places of orders. Invalid input returns a fixed text and never throws.
import { DAY_MS, HOUR_MS } from '@/domain/durations';
import { DAY, deviceTimeZone, formatInstant, TIME } from '@/domain/formatters';
import { COACH_RESPONSE_TIMEOUT_HOURS, ORDER_AUTO_COMPLETE_DAYS } from '@/domain/orderRules';
import { NO_VALUE } from '@/domain/plainText';
import { dateKeyInTimezone } from '@/domain/zonedTime';
import { formatMoney as formatKnownMoney } from '@/i18n/formatMoney';
import { unbroken } from '@/i18n/unbroken';

import type { OrderSlot, ResortNames } from './orderTypes';

type Maybe<Value> = Value | null | undefined;
/** Defaults to the time zone of the device. */
type Zone = Maybe<string>;

/** Formats an amount in its own currency, without converting it. */
export function formatMoney(amount: Maybe<number>, currency: Maybe<string>, locale: string) {
  const isKnown = typeof amount === 'number' && currency;
  return isKnown ? formatKnownMoney(amount, currency, locale) : NO_VALUE;
}

function instantFormat(fields: Intl.DateTimeFormatOptions) {
  return (instant: Maybe<string | number>, locale: string, zone?: Zone): string => {
    if ((instant ?? '') === '') return NO_VALUE;
    const options = zone ? { ...fields, timeZone: zone } : fields;
    return formatInstant(instant, locale, options) ?? `${instant}`;
  };
}

export const formatDateInTz = instantFormat(DAY);
const formatTimeInTz = instantFormat(TIME);
export const formatDateTimeInTz = instantFormat({ ...DAY, ...TIME, year: undefined });

export function dateKeyInTz(instant: string | number, zone?: Zone): string {
  try {
    return dateKeyInTimezone(instant, zone || (deviceTimeZone() ?? 'UTC'));
  } catch {
    return `${instant}`.slice(0, 10);
  }
}

export function formatSlotTimes({ start, end }: OrderSlot, locale: string, zone?: Zone): string {
  return `${formatTimeInTz(start, locale, zone)}–${formatTimeInTz(end, locale, zone)}`;
}

export function formatSlotRange(slot: OrderSlot, locale: string, zone?: Zone): string {
  // The text may only wrap after the date, where a dot would be left alone on one of the lines.
  const comma = locale.startsWith('zh') ? '' : ',';
  const times = unbroken(formatSlotTimes(slot, locale, zone));
  return `${formatDateInTz(slot.start, locale, zone)}${comma} ${times}`;
}

/** Returns one line per slot. */
export function formatSchedule(slots: readonly OrderSlot[], locale: string, zone?: Zone): string {
  return slots.map((slot) => formatSlotRange(slot, locale, zone)).join('\n') || NO_VALUE;
}

function shifted(instant: Maybe<string>, byMs: number): number | null {
  const time = Date.parse(instant ?? '');
  return Number.isNaN(time) ? null : time + byMs;
}

/** When an order completes automatically if the learner does not confirm it. */
export function orderAutoCompleteAt(lessonEnd: Maybe<string>): number | null {
  return shifted(lessonEnd, ORDER_AUTO_COMPLETE_DAYS * DAY_MS);
}

/** The deadline for the coach to accept or decline a paid order. */
export function orderCoachResponseDeadlineAt(lessonStart: Maybe<string>): number | null {
  return shifted(lessonStart, -COACH_RESPONSE_TIMEOUT_HOURS * HOUR_MS);
}

const byStart = (a: OrderSlot, b: OrderSlot) => Date.parse(a.start) - Date.parse(b.start);

/** Sorts the slots and removes empty ones. If none remain, returns one from `start` to `end`. */
export function normalizeOrderSlots(
  slots: Maybe<readonly OrderSlot[]>,
  start: Maybe<string>,
  end: Maybe<string>,
): OrderSlot[] {
  const lasts = (slot: OrderSlot) => Date.parse(slot.end) > Date.parse(slot.start);
  const valid = (slots ?? []).filter(lasts);
  if (valid.length > 0) return valid.sort(byStart);
  return start && end ? [{ start, end }].filter(lasts) : [];
}

/** Groups slots by their date in the time zone, both in order. */
export function slotsByDate<Slot extends OrderSlot>(slots: readonly Slot[], zone: Zone) {
  const dates = new Map<string, Slot[]>();
  for (const slot of [...slots].sort(byStart)) {
    const dateKey = dateKeyInTz(slot.start, zone);
    dates.set(dateKey, [...(dates.get(dateKey) ?? []), slot]);
  }
  return dates;
}

export function localizedResortName(resort: Maybe<ResortNames>, locale: string): string {
  const { name_en: english, name_zh_cn: simplified, name_zh_tw: traditional } = resort ?? {};
  if (locale.startsWith('zh-TW')) return traditional ?? simplified ?? english ?? NO_VALUE;
  if (locale.startsWith('en')) return english ?? simplified ?? traditional ?? NO_VALUE;
  return simplified ?? english ?? traditional ?? NO_VALUE;
}
