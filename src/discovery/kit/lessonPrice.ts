import type { CoachSearchItem } from '../coachTypes';

type PricedCoach = Pick<CoachSearchItem, 'pricingPending' | 'groupPriceJpy' | 'privatePriceJpy'>;

interface LessonPrice {
  kind: 'private' | 'group';
  /** In yen: for an hour, or for a person and an hour. */
  amount: number;
}

/** What so many riders pay the coach; nothing while no price is known. */
export function lessonPrice(coach: PricedCoach, riders: number): LessonPrice | undefined {
  const { pricingPending, groupPriceJpy, privatePriceJpy } = coach;
  if (pricingPending) return undefined;
  if (riders > 1 && groupPriceJpy) return { kind: 'group', amount: groupPriceJpy };
  return privatePriceJpy === undefined ? undefined : { kind: 'private', amount: privatePriceJpy };
}
