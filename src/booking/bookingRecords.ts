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

// A reader gives nothing for an answer that lacks what it is about.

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

export function readBookingInit(answer: Fields): BookingInit | undefined {
  const coach = fieldsOf(answer.coach);
  const user = fieldsOf(answer.user);
  const policy = fieldsOf(answer.bookingPolicy);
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
    coachResorts: recordsOf(answer.coachResorts)
      .map(readResort)
      .filter(({ id }) => id),
    user: {
      displayName: textOf(user.displayName),
      phone: textOf(user.phone),
      email: textOf(user.email),
    },
    payment: { channels: textsOf(fieldsOf(answer.payment).channels) },
    bookingPolicy: {
      minBookingHours: numberOf(policy.minBookingHours) ?? 1,
      minAdvanceHours: countOf(policy.minAdvanceHours),
    },
  };
}

export function readAvailability(answer: Fields): { slots: BookingSlot[] } | undefined {
  if (!Array.isArray(answer.slots)) return undefined;
  const slots = recordsOf(answer.slots).flatMap(({ id, start, end, hours }) =>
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

export function readQuote(answer: Fields): BookingQuote | undefined {
  const expectedPricing = fieldsOf(answer.pricing);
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
    quoteId: textOf(answer.quoteId),
    quoteExpiresAt: textOf(answer.quoteExpiresAt),
  };
}

export function readBookingResult(answer: Fields): BookingResult | undefined {
  if (!textOf(answer.orderId)) return undefined;
  return {
    orderId: textOf(answer.orderId),
    orderNo: textOf(answer.orderNo),
    reference: textOf(answer.reference),
    checkoutUrl: textOf(answer.checkoutUrl),
    holdExpiresAt: textOf(answer.holdExpiresAt),
    paymentProviderUnavailable: answer.paymentProviderUnavailable === true,
    checkoutCurrency: currencyOf(answer.checkoutCurrency),
    chargeAmount: numberOf(answer.chargeAmount),
  };
}
