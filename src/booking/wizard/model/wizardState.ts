import { clamp } from '@/domain/clamp';
import { isDateKey, utcDateKey } from '@/domain/dateKeys';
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
import { DEFAULT_COUNTRY_CODE } from './contact';
import { type RiderCounts, USUAL_MAX_RIDERS } from './riders';

export const BOOKING_STEPS = ['details', 'dateTime', 'bookingInfo', 'confirm'] as const;

/** A step's place among the steps. */
export const STEP = { details: 0, dateTime: 1, bookingInfo: 2, confirm: 3 } as const;

/** The free times of a month by the resort's day, each day in the order of its times. */
export type MonthSlots = ReadonlyMap<string, readonly BookingSlot[]>;

/** What the search that led here has settled already. */
export interface SearchedChoices {
  resortId: string | undefined;
  dateStart: string | undefined;
  riders: number | undefined;
  sportType: string | undefined;
}

/** What outlives the screen, in its draft. */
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

/** A quote with its end by the device's clock. */
export interface KeptQuote extends BookingQuote {
  usableUntil: number;
}

export interface WizardState extends DraftedChoices {
  /** None until it is loaded. */
  init: BookingInit | undefined;
  draftRestored: boolean;
  /** The learner has asked for this very day, and not only for its month. */
  dateIsChosen: boolean;
  /** In the order of their starts. */
  selectedSlots: readonly BookingSlot[];
  /** Chosen times were taken away, until others are chosen. */
  slotSelectionStale: boolean;
  months: ReadonlyMap<string, MonthSlots>;
  slotsLoading: boolean;
  slotError: string | undefined;
  /** Rises whenever the month is to be asked for again. */
  availabilityRound: number;
  quotes: ReadonlyMap<string, KeptQuote>;
  /** Stays on show while the next one is on its way. */
  lastQuote: BookingQuote | undefined;
  pricingLoading: boolean;
  pricingError: string | undefined;
  /** Rises whenever the price is to be asked for again. */
  pricingRound: number;
  legalAcknowledgements: LegalAcknowledgements;
  submitting: boolean;
  submitError: string | undefined;
  /** An order with this coach that the learner was not told of, and that comes first. */
  earlierOrderId: string | undefined;
  /** Never taken back. */
  result: BookingResult | undefined;
  /** Whether the learner is looking. A payment starts by itself only for one who is. */
  inView: boolean;
  paysAtOnce: boolean;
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
    contactCountryCode: DEFAULT_COUNTRY_CODE,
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
    inView: true,
    paysAtOnce: false,
  };
}
