import type { Fields } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { LegalAcknowledgements } from '@/session/legalConsent';

import type { PaymentChannel } from './paymentTypes';

export type LessonType = 'private' | 'group';
export type BoardType = 'single_board' | 'double_board';

export interface BookingCoach {
  /** The coach's user id. */
  coachId: string;
  publicName: string;
  avgRating: number;
  ratingCount: number;
  avatarUrl: string;
  /** One of the board types makes it the only one that can be booked. */
  sportType: string;
  freeCancelDays: number;
  cancellationPolicy: string;
}

export interface BookingResort {
  id: string;
  name: string;
  /** As the server names it; it may be empty, or unknown to the device. */
  timezone: string;
  settlementCurrency: string;
  pricingConfirmed: boolean;
  /** Prices an hour; 0 where there is none. */
  privatePrice: number;
  groupPrice: number;
  groupPriceMinRiders: number | undefined;
  groupPriceMaxRiders: number | undefined;
}

/** What a learner needs to know to book one coach. */
export interface BookingInit {
  coach: BookingCoach;
  coachResorts: BookingResort[];
  user: { displayName: string; phone: string; email: string };
  /** An empty list restricts nothing. */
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
  /** The most that this booking may use. */
  maxPoints: number;
  availablePoints: number;
  /** What one point takes off the price, in its currency. */
  pointsPerOrderCurrencyUnit: number;
  /** What the payment service will charge, perhaps in another currency. */
  stripeChargePreview: { chargeAmount: number; checkoutCurrency: string } | undefined;
}

/** Without an id or an end it is a price, but none that can be booked at. */
export interface BookingQuote {
  pricing: BookingPricing;
  /** The same as the server wrote it, with all that the app does not read: it wants it back whole. */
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

/** What a confirmation has led to. */
export type BookingOutcome =
  | { kind: 'booked'; order: BookingResult }
  /** Nothing was booked: an earlier order with the same coach comes first. */
  | { kind: 'earlierOrder'; orderId: string };

/** An order that holds its times and waits for its payment. A text that is not given is empty. */
export interface BookingResult {
  orderId: string;
  orderNo: string;
  reference: string;
  /** With one, the order is paid on that page. */
  checkoutUrl: string;
  holdExpiresAt: string;
  paymentProviderUnavailable: boolean;
  checkoutCurrency: string;
  chargeAmount: number | undefined;
}
