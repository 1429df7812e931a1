import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  recordsOf,
  textOf,
  textsOf,
} from '@/domain/fields';
import { isInstant } from '@/domain/zonedTime';

import type {
  BookingInit,
  BookingPricing,
  BookingQuote,
  BookingResort,
  BookingResult,
  BookingSlot,
} from './bookingTypes';

// These functions return undefined for a response that lacks its essential fields.

const currencyOf = (value: unknown) => textOf(value).trim().toUpperCase();

const readResort = (resort: Fields): BookingResort => ({
  id: textOf(resort.id),
  name: textOf(resort.name),
  timezone: textOf(resort.timezone),
  settlementCurrency: currencyOf(resort.settlementCurrency),
  pricingConfirmed: resort.pricingConfirmed !== false,
  privatePrice: countOf(resort.privatePrice),
  groupPrice: countOf(resort.groupPrice),
  groupPriceMinRiders: numberOf(resort.groupPriceMinRiders),
  groupPriceMaxRiders: numberOf(resort.groupPriceMaxRiders),
});

export function readBookingInit(response: Fields): BookingInit | undefined {
  const coach = fieldsOf(response.coach);
  const user = fieldsOf(response.user);
  const policy = fieldsOf(response.bookingPolicy);
  if (!textOf(coach.coachId)) return undefined;
  return {
    coach: {
      coachId: textOf(coach.coachId),
      publicName: textOf(coach.publicName),
      avgRating: countOf(coach.avgRating),
      ratingCount: countOf(coach.ratingCount),
      avatarUrl: textOf(coach.avatarUrl),
      sportType: textOf(coach.sportType),
      freeCancelDays: countOf(coach.freeCancelDays),
      cancellationPolicy: textOf(coach.cancellationPolicy),
    },
    coachResorts: recordsOf(response.coachResorts)
      .map(readResort)
      .filter(({ id }) => id),
    user: {
      displayName: textOf(user.displayName),
      phone: textOf(user.phone),
      email: textOf(user.email),
    },
    payment: { channels: textsOf(fieldsOf(response.payment).channels) },
    bookingPolicy: {
      minBookingHours: numberOf(policy.minBookingHours) ?? 1,
      minAdvanceHours: countOf(policy.minAdvanceHours),
    },
  };
}

export function readAvailability(response: Fields): { slots: BookingSlot[] } | undefined {
  if (!Array.isArray(response.slots)) return undefined;
  const slots = recordsOf(response.slots).flatMap(({ id, start, end, hours }) =>
    textOf(id) && isInstant(start) && isInstant(end)
      ? [{ id: textOf(id), start, end, hours: countOf(hours) }]
      : [],
  );
  return { slots };
}

function readChargePreview(preview: Fields): BookingPricing['stripeChargePreview'] {
  const chargeAmount = numberOf(preview.chargeAmount);
  const checkoutCurrency = currencyOf(preview.checkoutCurrency);
  return chargeAmount === undefined || !checkoutCurrency
    ? undefined
    : { chargeAmount, checkoutCurrency };
}

export function readQuote(response: Fields): BookingQuote | undefined {
  const expectedPricing = fieldsOf(response.pricing);
  const payableAmount = numberOf(expectedPricing.payableAmount);
  const currency = currencyOf(expectedPricing.currency);
  if (payableAmount === undefined || !currency) return undefined;
  return {
    pricing: {
      payableAmount,
      currency,
      maxPoints: Math.max(0, Math.floor(countOf(expectedPricing.maxPoints))),
      availablePoints: countOf(expectedPricing.availablePoints),
      pointsPerOrderCurrencyUnit: countOf(expectedPricing.pointsPerOrderCurrencyUnit),
      stripeChargePreview: readChargePreview(fieldsOf(expectedPricing.stripeChargePreview)),
    },
    expectedPricing,
    quoteId: textOf(response.quoteId),
    quoteExpiresAt: textOf(response.quoteExpiresAt),
  };
}

export function readBookingResult(response: Fields): BookingResult | undefined {
  if (!textOf(response.orderId)) return undefined;
  return {
    orderId: textOf(response.orderId),
    orderNo: textOf(response.orderNo),
    reference: textOf(response.reference),
    checkoutUrl: textOf(response.checkoutUrl),
    holdExpiresAt: textOf(response.holdExpiresAt),
    paymentProviderUnavailable: response.paymentProviderUnavailable === true,
    checkoutCurrency: currencyOf(response.checkoutCurrency),
    chargeAmount: numberOf(response.chargeAmount),
  };
}
