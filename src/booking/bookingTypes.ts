import type { Fields } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { LegalAcknowledgements } from '@/session/legalConsent';

import type { PaymentChannel } from './paymentTypes';

export type LessonType = 'private' | 'group';
export const BOARD_TYPES = ['single_board', 'double_board'] as const;
export type BoardType = (typeof BOARD_TYPES)[number];

export interface BookingCoach {
  /** The coach's user id. */
  coachId: string;
  publicName: string;
  avgRating: number;
  ratingCount: number;
  avatarUrl: string;
  /** If this is one of the board types, only that one can be booked. */
  sportType: string;
  freeCancelDays: number;
  cancellationPolicy: string;
}

export interface BookingResort {
  id: string;
  name: string;
  /** As received from the server: it may be empty, or unknown to the device. */
  timezone: string;
  settlementCurrency: string;
  pricingConfirmed: boolean;
  /** Prices per hour; 0 when there is none. */
  privatePrice: number;
  groupPrice: number;
  groupPriceMinRiders: number | undefined;
  groupPriceMaxRiders: number | undefined;
}

/** The data that the booking wizard needs about a coach. */
export interface BookingInit {
  coach: BookingCoach;
  coachResorts: BookingResort[];
  user: { displayName: string; phone: string; email: string };
  /** All channels are allowed when the list is empty. */
  payment: { channels: string[] };
  bookingPolicy: { minBookingHours: number; minAdvanceHours: number };
}

export interface BookingAvailabilityQuery {
  coachUserId: string;
  startDate: string;
  endDate: string;
  pricePerHour: number;
  calendarTimeZone?: string | undefined;
}

export interface BookingSlot {
  id: string;
  start: string;
  end: string;
  hours: number;
}

export interface BookingPreviewRequest {
  coachUserId: string;
  resortId: string;
  lessonType: LessonType;
  adultCount: number;
  childCount: number;
  hours: number;
  slotIds: string[];
  pointsToUse: number;
}

export interface BookingPricing {
  payableAmount: number;
  currency: string;
  /** The maximum number of points for this booking. */
  maxPoints: number;
  availablePoints: number;
  /** The discount per point, in the currency of the price. */
  pointsPerOrderCurrencyUnit: number;
  /** The amount that the payment service will charge, possibly in another currency. */
  stripeChargePreview: { chargeAmount: number; checkoutCurrency: string } | undefined;
}

/** Without an id or an expiry time, a quote only shows a price and cannot be booked. */
export interface BookingQuote {
  pricing: BookingPricing;
  /**
   * The server's original record, including the fields that the app ignores. The server expects it
   * back unchanged.
   */
  expectedPricing: Fields;
  quoteId: string;
  quoteExpiresAt: string;
}

export interface BookingConfirmRequest extends BookingPreviewRequest {
  startAt: string;
  endAt: string;
  slots: { start: string; end: string }[];
  sportType: BoardType;
  contactName: string;
  contactPhone: string;
  contactEmail: string;
  note: string;
  legalAcknowledgements: LegalAcknowledgements;
  paymentChannel: PaymentChannel;
  paymentMode: 'mobile_intent' | 'stripe_checkout';
  locale: Locale;
  quoteId: string;
  expectedPricing: Fields;
}

/** The result of a confirmation. */
export type BookingOutcome =
  | { kind: 'booked'; order: BookingResult }
  /** Nothing was booked, because an earlier order with the same coach must be settled first. */
  | { kind: 'earlierOrder'; orderId: string };

/** An order that reserves its times and awaits payment. Missing texts are empty. */
export interface BookingResult {
  orderId: string;
  orderNo: string;
  reference: string;
  /** If present, the order is paid on this page. */
  checkoutUrl: string;
  holdExpiresAt: string;
  paymentProviderUnavailable: boolean;
  checkoutCurrency: string;
  chargeAmount: number | undefined;
}
