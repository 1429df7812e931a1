import { clamp } from '@/domain/clamp';
import { isDateKey, utcDateKey } from '@/domain/dateKeys';
import { ownCallingCode } from '@/i18n/ownCallingCode';
import type { CoachSearchRouteParams } from '@/navigation/routes';
import type { LegalAcknowledgements } from '@/session/legalConsent';

import type {
  BoardType,
  BookingInit,
  BookingQuote,
  BookingResult,
  BookingSlot,
} from '../../bookingTypes';
import type { PaymentChannel } from '../../paymentTypes';
import { type RiderCounts, USUAL_MAX_RIDERS } from './riders';

export const BOOKING_STEPS = ['details', 'dateTime', 'bookingInfo', 'confirm'] as const;

/** The index of each step. */
export const STEP = { details: 0, dateTime: 1, bookingInfo: 2, confirm: 3 } as const;

/** The free times of a month by the resort's date, in chronological order. */
export type MonthSlots = ReadonlyMap<string, readonly BookingSlot[]>;

/** The filters of the search from which the wizard was opened. */
export interface SearchedChoices {
  resortId: string | undefined;
  dateStart: string | undefined;
  riders: number | undefined;
  sportType: string | undefined;
}

/** The choices that are stored in the draft. */
export interface DraftedChoices extends RiderCounts {
  step: number;
  selectedResortId: string;
  selectedDate: string;
  sportType: BoardType;
  contactName: string;
  contactCountryCode: string;
  /** The local number, as typed. */
  contactPhone: string;
  contactEmail: string;
  notes: string;
  pointsToUse: number;
  paymentChannel: PaymentChannel;
}

/** A quote with its expiry time on the device's clock. */
export interface CachedQuote extends BookingQuote {
  usableUntil: number;
}

export interface WizardState extends DraftedChoices {
  /** Undefined until it has loaded. */
  init: BookingInit | undefined;
  draftRestored: boolean;
  /** True when the learner has selected this day, and not only its month. */
  dateIsChosen: boolean;
  /** In chronological order. */
  selectedSlots: readonly BookingSlot[];
  /** True when selected times were removed, until others are selected. */
  slotSelectionStale: boolean;
  months: ReadonlyMap<string, MonthSlots>;
  slotsLoading: boolean;
  slotError: string | undefined;
  /** Increases to request the month again. */
  availabilityRound: number;
  quotes: ReadonlyMap<string, CachedQuote>;
  /** Displayed while the next quote is loading. */
  lastQuote: BookingQuote | undefined;
  pricingLoading: boolean;
  pricingError: string | undefined;
  /** Increases to request the price again. */
  pricingRound: number;
  legalAcknowledgements: LegalAcknowledgements;
  submitting: boolean;
  submitError: string | undefined;
  /** An unsettled order with this coach, whose response was lost. */
  earlierOrderId: string | undefined;
  /** Never reset. */
  result: BookingResult | undefined;
  /** Whether the screen is visible. Payments start automatically only while it is. */
  isVisible: boolean;
  startsPayment: boolean;
}

export function todayYmd(): string {
  return utcDateKey(Date.now());
}

export function isTodayOrLater(date: string | undefined): date is string {
  return isDateKey(date) && date >= todayYmd();
}

export function searchedChoices(search: CoachSearchRouteParams | undefined): SearchedChoices {
  const { resortIds, dateStart, riders, sportType } = search ?? {};
  return { resortId: resortIds?.[0], dateStart, riders, sportType };
}

export function initialWizardState(searched: SearchedChoices): WizardState {
  return {
    init: undefined,
    draftRestored: false,
    step: STEP.details,
    selectedResortId: searched.resortId ?? '',
    selectedDate: isTodayOrLater(searched.dateStart) ? searched.dateStart : todayYmd(),
    sportType: searched.sportType === 'double_board' ? 'double_board' : 'single_board',
    adultCount: clamp(Math.floor(searched.riders || 1), 1, USUAL_MAX_RIDERS),
    childCount: 0,
    dateIsChosen: isTodayOrLater(searched.dateStart),
    selectedSlots: [],
    slotSelectionStale: false,
    months: new Map(),
    slotsLoading: false,
    slotError: undefined,
    availabilityRound: 0,
    quotes: new Map(),
    lastQuote: undefined,
    pricingLoading: false,
    pricingError: undefined,
    pricingRound: 0,
    contactName: '',
    contactCountryCode: ownCallingCode(),
    contactPhone: '',
    contactEmail: '',
    notes: '',
    pointsToUse: 0,
    legalAcknowledgements: { terms: false, privacy: false, risk: false },
    paymentChannel: 'credit_card',
    submitting: false,
    submitError: undefined,
    earlierOrderId: undefined,
    result: undefined,
    isVisible: true,
    startsPayment: false,
  };
}
