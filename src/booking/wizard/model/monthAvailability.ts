import { addDaysToDateKey, addMonthsToDateKey, monthOf } from '@/domain/dateKeys';
import { dateKeyInTimezone } from '@/domain/zonedTime';

import { fetchBookingAvailability } from '../../bookingApi';
import type { BookingSlot } from '../../bookingTypes';
import { type MonthSlots, STEP, type WizardState } from './wizardState';
import { type BookingWizardModel, followKey, withEntry, type WizardStore } from './WizardStore';

const MAX_CACHED_MONTHS = 6;

export const byStart = (a: BookingSlot, b: BookingSlot) =>
  Date.parse(a.start) - Date.parse(b.start);

export const isSlotRefusal = (code: string) => code.includes('SLOT');

/** Clears the known free times, which are outdated once the server has refused one of them. */
export function clearMonths({ availabilityRound }: WizardState): Partial<WizardState> {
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

/**
 * Keeps a day that the learner chose or that has free times; otherwise returns the next such day.
 * The month may have been loaded before today, and then includes days that are over.
 */
function dayToShow(
  { dateIsChosen, selectedDate, today }: BookingWizardModel,
  month: MonthSlots,
): string {
  if (dateIsChosen || month.has(selectedDate)) return selectedDate;
  return [...month.keys()].find((day) => day >= today) ?? selectedDate;
}

async function loadMonth(store: WizardStore, signal: AbortSignal): Promise<void> {
  const model = store.read();
  const { init, selectedResort, selectedDate, availabilityKey, timeZone, today } = model;
  if (model.step !== STEP.dateTime || !init || !selectedResort) return;
  // The selected day may be over at the resort: it can be later there than in UTC, and the wizard may
  // have been open overnight.
  if (selectedDate < today) return store.change({ selectedDate: today });
  store.change({ slotsLoading: !model.monthSlots, slotError: undefined });
  if (model.monthSlots) {
    return store.change({ selectedDate: dayToShow(model, model.monthSlots) });
  }

  const query = {
    coachUserId: init.coach.coachId,
    startDate: addMonthsToDateKey(selectedDate, 0),
    endDate: addDaysToDateKey(addMonthsToDateKey(selectedDate, 1), -1),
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
    months: withEntry(months, [availabilityKey, month], MAX_CACHED_MONTHS),
    ...(selectedSlots.some(isTaken) && {
      selectedSlots: selectedSlots.filter((slot) => !isTaken(slot)),
      slotSelectionStale: true,
    }),
  });
}

/** Loads the free times of the displayed month while the learner is on the time step. */
export function followMonthAvailability(store: WizardStore): () => void {
  return followKey(
    store,
    // Without the day: learners may choose one during a slow load, which must not start again.
    ({ step, availabilityKey, availabilityRound, selectedDate, today }) =>
      [step, availabilityKey, availabilityRound, selectedDate < today].join(' '),
    (signal) => loadMonth(store, signal),
  );
}
