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
 * Keeps a day that the learner chose or that has free times; otherwise returns the next such day. A
 * searched trip may go on in the next month, which then is loaded.
 */
function dayToShow(
  { dateIsChosen, selectedDate, tripEnd }: BookingWizardModel,
  month: MonthSlots,
): string {
  if (dateIsChosen || month.has(selectedDate)) return selectedDate;
  const nextMonth = addMonthsToDateKey(selectedDate, 1);
  const next = [...month.keys()].find((day) => day > selectedDate);
  return next ?? (tripEnd >= nextMonth ? nextMonth : selectedDate);
}

function fetchMonth(model: BookingWizardModel, date: string, signal?: AbortSignal) {
  const query = {
    coachUserId: model.previewRequest.coachUserId,
    startDate: addMonthsToDateKey(date, 0),
    endDate: addDaysToDateKey(addMonthsToDateKey(date, 1), -1),
    pricePerHour: model.hourlyPrice,
    calendarTimeZone: model.selectedResort?.timezone,
  };
  return fetchBookingAvailability(query, signal);
}

/** Returns the selected times in the month of a date that are not among its free ones. */
function takenSlots(
  { selectedSlots, timeZone }: BookingWizardModel,
  date: string,
  free: readonly BookingSlot[],
): BookingSlot[] {
  return selectedSlots.filter(
    ({ id, start }) =>
      monthOf(dateKeyInTimezone(start, timeZone)) === monthOf(date) &&
      !free.some((slot) => slot.id === id),
  );
}

function withoutSlots(
  { selectedSlots }: WizardState,
  taken: readonly BookingSlot[],
): Partial<WizardState> {
  if (taken.length === 0) return {};
  return {
    selectedSlots: selectedSlots.filter((slot) => !taken.includes(slot)),
    slotSelectionStale: true,
  };
}

/**
 * After the server has refused one of the selected times: removes those that are no longer free,
 * whichever month they are in. Returns false if there are none, or if they could not be found out.
 */
export async function removeTakenSlots(store: WizardStore, signal?: AbortSignal): Promise<boolean> {
  const model = store.read();
  const days = model.selectedSlots.map(({ start }) => dateKeyInTimezone(start, model.timeZone));
  const dayInEachMonth = new Map(days.map((day) => [monthOf(day), day])).values();
  const taken = await Promise.all(
    [...dayInEachMonth].map(async (day) => {
      const response = await fetchMonth(model, day, signal);
      return response.ok ? takenSlots(model, day, response.data.slots) : [];
    }),
  );
  if (signal?.aborted || taken.flat().length === 0) return false;
  store.change({ ...clearMonths(model), ...withoutSlots(store.read(), taken.flat()) });
  return true;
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

  const result = await fetchMonth(model, selectedDate, signal);
  if (signal.aborted) return;
  if (!result.ok) return store.change({ slotsLoading: false, slotError: result.error });
  const month = byDay(result.data.slots, timeZone);
  const now = store.read();
  store.change({
    slotsLoading: false,
    selectedDate: dayToShow(now, month),
    months: withEntry(now.months, [availabilityKey, month], MAX_CACHED_MONTHS),
    ...withoutSlots(now, takenSlots(now, selectedDate, result.data.slots)),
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
