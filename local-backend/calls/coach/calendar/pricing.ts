import type { AddRoutes } from '../../../backendContext';
import type { JsonRecord } from '../../../core/json';
import { iso } from '../../../core/time';
import { type LessonPrices, standingOf } from '../../../data/coaches/coach';
import { jsonBody } from '../../../hosted/call';
import { pricingPolicyOf, publicationOf, publishPrices } from '../../../rules/coaches/pricing';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { resortItemsOf } from '../resortView';
import { onceForEachKey } from './onceForEachKey';

function sentPrices(sent: JsonRecord): LessonPrices {
  const [price, min, max] = [sent.groupPriceJpy, sent.minGroupSize, sent.maxGroupSize];
  const group = { price: Number(price), min: Number(min), max: Number(max) };
  return { private: Number(sent.privatePriceJpy), ...(sent.groupEnabled === true && { group }) };
}

export const coachPricing: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/pricing/bootstrap`, (call) => {
    const coach = requireCoachAccount(state, call);
    const { version, effectiveAt } = publicationOf(state, coach);
    const { private: privatePrice, group } = coach.prices;
    const inForce = {
      private_price_jpy: privatePrice,
      group_price_jpy: group?.price ?? null,
      min_group_size: group?.min ?? null,
      max_group_size: group?.max ?? null,
      effective_at: iso(effectiveAt),
    };
    return respond({
      current: privatePrice > 0 ? [inForce] : [],
      policy: pricingPolicyOf(coach),
      resorts: resortItemsOf(coach),
      level: coach.level,
      levelSource: standingOf(coach) === 'approved' ? 'approved' : 'applied',
      version,
    });
  });

  web.put(`${COACH_API}/pricing`, async (call) => {
    const sent = await jsonBody(call);
    const coach = requireCoachAccount(state, call);
    return respond(
      onceForEachKey(state, coach, sent.idempotencyKey, () => {
        publishPrices(state, coach, sentPrices(sent), sent.expectedVersion);
        return { effectiveAt: iso(publicationOf(state, coach).effectiveAt) };
      }),
    );
  });
};
