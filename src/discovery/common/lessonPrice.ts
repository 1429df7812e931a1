import type { CoachSearchItem } from '../coachTypes';

type PricedCoach = Pick<CoachSearchItem, 'pricingPending' | 'groupPriceJpy' | 'privatePriceJpy'>;

interface LessonPrice {
  kind: 'private' | 'group';
  /** In yen, per hour or per person and hour. */
  amount: number;
}

/** Returns the price for the given number of riders, or undefined if it is not known. */
export function lessonPrice(coach: PricedCoach, riders: number): LessonPrice | undefined {
  const { pricingPending, groupPriceJpy, privatePriceJpy } = coach;
  if (pricingPending) return undefined;
  if (riders > 1 && groupPriceJpy) return { kind: 'group', amount: groupPriceJpy };
  return privatePriceJpy === undefined ? undefined : { kind: 'private', amount: privatePriceJpy };
}
