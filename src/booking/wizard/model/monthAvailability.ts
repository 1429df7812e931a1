import { addDateKeyDays, addDateKeyMonths, monthOf } from '@/domain/dateKeys';
import { dateKeyInTimezone } from '@/domain/zonedTime';

import { fetchBookingAvailability } from '../../bookingService';
import type { BookingSlot } from '../../bookingTypes';
import { type MonthSlots, STEP, type WizardState } from './wizardState';
import { followKey, withEntry, type WizardStore } from './wizardStore';

const KEPT_MONTHS = 6;

export const byStart = (a: BookingSlot, b: BookingSlot) =>
  Date.parse(a.start) - Date.parse(b.start);

export const isSlotRefusal = (code: string) => code.includes('SLOT');

/** For when the server has refused a time: what was known of the free ones is out of date. */
export function forgetMonths({ availabilityRound }: WizardState): Partial<WizardState> {
  return { months: new Map(), availabilityRound: availabilityRound + 1 };
}

function byDay(slots: readonly BookingSlot[], timeZone: string): MonthSlots {
  const days = new Map<string, BookingSlot[]>();
  for (const slot of [...slots].sort(byStart)) {
    const day = dateKeyInTimezone(slot.start, timeZone);
    days.set(day, [...(days.get(day) ?? []), slot]);
  }
  return days;
}

/** Opens on a day with times, unless the learner wants to see another one. */
function dayToShow({ dateIsChosen, selectedDate }: WizardState, month: MonthSlots): string {
  if (dateIsChosen || month.has(selectedDate)) return selectedDate;
  return [...month.keys()][0] ?? selectedDate;
}

async function loadMonth(store: WizardStore, signal: AbortSignal): Promise<void> {
  const model = store.read();
  const { init, selectedResort, selectedDate, availabilityKey, timeZone } = model;
  if (model.step !== STEP.dateTime || !init || !selectedResort) return;
  // The day may be over at the resort, where it is later than by the world's clock.
  const today = dateKeyInTimezone(Date.now(), timeZone);
  if (selectedDate < today) return store.change({ selectedDate: today });
  store.change({ slotsLoading: !model.monthSlots, slotError: undefined });
  if (model.monthSlots) {
    return store.change({ selectedDate: dayToShow(model, model.monthSlots) });
  }

  const query = {
    coachUserId: init.coach.coachId,
    startDate: addDateKeyMonths(selectedDate, 0),
    endDate: addDateKeyDays(addDateKeyMonths(selectedDate, 1), -1),
    pricePerHour: model.hourlyPrice,
    calendarTimeZone: selectedResort.timezone,
  };
  const result = await fetchBookingAvailability(query, signal);
  if (signal.aborted) return;
  if (!result.ok) return store.change({ slotsLoading: false, slotError: result.error });
  const month = byDay(result.data.slots, timeZone);
  const now = store.read();
  const { months, selectedSlots } = now;
  const free = new Set(result.data.slots.map(({ id }) => id));
  const isTaken = ({ id, start }: BookingSlot) =>
    !free.has(id) && monthOf(dateKeyInTimezone(start, timeZone)) === monthOf(selectedDate);
  store.change({
    slotsLoading: false,
    selectedDate: dayToShow(now, month),
    months: withEntry(months, [availabilityKey, month], KEPT_MONTHS),
    ...(selectedSlots.some(isTaken) && {
      selectedSlots: selectedSlots.filter((slot) => !isTaken(slot)),
      slotSelectionStale: true,
    }),
  });
}

/** Keeps the shown month's free times loaded while the learner is choosing among them. */
export function followMonthAvailability(store: WizardStore): () => void {
  return followKey(
    store,
    ({ step, availabilityKey, availabilityRound, selectedDate }) =>
      [step, availabilityKey, availabilityRound, selectedDate].join(' '),
    (signal) => loadMonth(store, signal),
  );
}
