import { monthOf } from '@/domain/dateKeys';
import { dateKeyInTimezone, isTimeZone } from '@/domain/zonedTime';

import type { BookingPreviewRequest, LessonType } from '../../bookingTypes';
import { bookableSportTypesOf, offeredChannels, resortOf } from './coachOffer';
import { validateBookingContact } from './contact';
import { isGroupAllowed, maxRidersAt } from './riders';
import type { WizardState } from './wizardState';

export type WizardFacts = ReturnType<typeof wizardFacts>;

function lessonFacts({ init, selectedResortId, adultCount, childCount }: WizardState) {
  const selectedResort = resortOf(init, selectedResortId);
  const riders = adultCount + childCount;
  const lessonType: LessonType = riders > 1 ? 'group' : 'private';
  return {
    selectedResort,
    /** The resort's time zone, or UTC if the device does not know it. */
    timeZone: isTimeZone(selectedResort?.timezone) ? selectedResort.timezone : 'UTC',
    riders,
    lessonType,
    hourlyPrice: selectedResort?.[lessonType === 'group' ? 'groupPrice' : 'privatePrice'] ?? 0,
    bookableSportTypes: bookableSportTypesOf(init),
    maxBookableRiders: maxRidersAt(selectedResort),
    groupAllowed: isGroupAllowed(selectedResort, riders),
  };
}

/**
 * Returns the values derived from the state. `now` determines the first day that can be booked, and
 * which quotes are still valid.
 */
export function wizardFacts(state: WizardState, now: number) {
  const { init, selectedResortId, selectedSlots, slotSelectionStale, pricingError } = state;
  const lesson = lessonFacts(state);
  const { selectedResort, lessonType } = lesson;
  const coachUserId = init?.coach.coachId ?? '';

  const month = monthOf(state.selectedDate);
  const availabilityKey = [coachUserId, selectedResortId, lessonType, month, lesson.hourlyPrice];
  const totalHours =
    Math.round(selectedSlots.reduce((sum, { hours }) => sum + hours, 0) * 100) / 100;
  const previewRequest: BookingPreviewRequest = {
    coachUserId,
    resortId: selectedResortId,
    lessonType,
    adultCount: state.adultCount,
    childCount: state.childCount,
    hours: totalHours,
    slotIds: selectedSlots.map(({ id }) => id).sort(),
    pointsToUse: state.pointsToUse,
  };
  const quoteKey = Object.values(previewRequest).join(':');
  const quote = state.quotes.get(quoteKey);
  const usableQuote = quote && quote.usableUntil > now ? quote : undefined;
  const contactValidation = validateBookingContact(state);

  const canProceed = [
    selectedResort?.pricingConfirmed === true &&
      lesson.riders <= lesson.maxBookableRiders &&
      lesson.bookableSportTypes.some((sport) => sport === state.sportType) &&
      (lessonType === 'private' || lesson.groupAllowed),
    selectedResort !== undefined &&
      selectedSlots.length > 0 &&
      totalHours >= (init?.bookingPolicy.minBookingHours ?? 1) &&
      !slotSelectionStale &&
      !pricingError,
    contactValidation.valid,
    Object.values(state.legalAcknowledgements).every(Boolean) &&
      offeredChannels(init).includes(state.paymentChannel) &&
      usableQuote !== undefined &&
      !slotSelectionStale &&
      !state.pricingLoading &&
      !pricingError,
  ];

  return {
    ...lesson,
    /** The date at the resort. */
    today: dateKeyInTimezone(now, lesson.timeZone),
    totalHours,
    availabilityKey: availabilityKey.join(':'),
    monthSlots: state.months.get(availabilityKey.join(':')),
    previewRequest,
    quoteKey,
    /** The only quote that may be confirmed. */
    usableQuote,
    /** For display only: it may be the price of an earlier choice. */
    pricing: (usableQuote ?? state.lastQuote)?.pricing,
    contactValidation,
    /** Whether each step is complete. */
    canProceed,
    stepIsComplete: canProceed[state.step] === true,
  };
}
