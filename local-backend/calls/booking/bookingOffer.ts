/*
 * Tells the app what a learner can book with a coach: first the coach, the resorts with their
 * prices and the learner's contact details, then the free slots in a range of dates. Both routes
 * just read the state, so a slot shown here is not held and can be gone when the booking is
 * confirmed.
 */
import { isDateKey } from '../../../src/domain/dateKeys';
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { type Coach, freeCancelDaysOf } from '../../data/coaches/coach';
import { portraitUrl } from '../../data/coaches/coachFiles';
import { chosenName } from '../../data/neutralNames';
import { currencyOf, type Resort, resortName } from '../../data/resorts';
import { ratingOf, reviewsOf } from '../../data/reviews/reviews';
import { BOOKING_POLICY, freeSlots, offeredSlot } from '../../rules/slots';
import {
  BOOKING_PATH,
  bookingLearner,
  PAYMENT_CHANNELS,
  requireCoach,
  requireCoachFor,
} from './bookingCall';

/**
 * While a price is not confirmed, the private and group prices are all null, and
 * `pricingConfirmed` tells the app why. A coach without a group price also gets null group fields,
 * but with `pricingConfirmed` true.
 */
function resortView({ prices, unpricedResorts }: Coach, resort: Resort, locale: unknown) {
  // `includes` compares objects by identity, so `unpricedResorts` must hold the same resort
  // objects as the coach's list of resorts. Without that list, each price counts as confirmed.
  const pricingConfirmed = !unpricedResorts?.includes(resort);
  const group = pricingConfirmed ? prices.group : undefined;
  return {
    id: resort.id,
    name: resortName(resort, locale),
    timezone: resort.timezone,
    settlementCurrency: currencyOf(resort),
    pricingConfirmed,
    privatePrice: pricingConfirmed ? prices.private : null,
    groupPrice: group?.price ?? null,
    groupPriceMinRiders: group?.min ?? null,
    groupPriceMaxRiders: group?.max ?? null,
  };
}

/**
 * A coach's resorts, prices and free times. Unlike most responses, those of the booking routes are
 * not wrapped in `{ ok, data }`.
 */
export const bookingOffer: AddRoutes = ({ web, state }) => {
  web.get(`${BOOKING_PATH}/init`, (call) => {
    const { id, name, phone, email } = bookingLearner(state, call);
    const { coachId, locale } = call.req.query();
    const coach = requireCoachFor(state, id, coachId);
    const rating = ratingOf(reviewsOf(state, coach.id));
    // The phone number gets its plus sign here, so 819000000001 is sent as +819000000001. An empty
    // number stays empty instead of becoming a lone plus sign.
    return Response.json({
      coach: {
        coachId: coach.id,
        publicName: coach.name,
        avgRating: rating.average,
        ratingCount: rating.count,
        avatarUrl: portraitUrl(coach),
        sportType: coach.sport,
        freeCancelDays: freeCancelDaysOf(coach),
      },
      coachResorts: coach.resorts.map((resort) => resortView(coach, resort, locale)),
      user: { displayName: chosenName(name), phone: phone && `+${phone}`, email },
      payment: { channels: PAYMENT_CHANNELS },
      bookingPolicy: BOOKING_POLICY,
    });
  });

  // A block between learner and coach does not matter for this list. It ends the init call before,
  // and the preview and confirm calls after.
  web.get(`${BOOKING_PATH}/availability`, (call) => {
    const { coachUserId, startDate, endDate } = call.req.query();
    // Both dates are required and must be date keys, so the slot search does not have to deal with
    // missing or malformed ones.
    if (!isDateKey(startDate) || !isDateKey(endDate)) throw refusal(400, 'DATE_REQUIRED');
    const slots = freeSlots(state, requireCoach(state, coachUserId), startDate, endDate);
    return Response.json({ slots: slots.map(offeredSlot) });
  });
};
