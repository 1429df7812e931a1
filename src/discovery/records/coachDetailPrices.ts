import { numberOf, recordsOf, textOf } from '@/domain/fields';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import type { ContextPrice, MobileCoachDetail } from '../coachDetailTypes';
import type { SearchResortPricing } from '../coachTypes';

type Prices = Pick<
  MobileCoachDetail,
  | 'pricingPending'
  | 'displayPrivateHourly'
  | 'displayGroupHourly'
  | 'privatePriceJpy'
  | 'groupPriceJpy'
  | 'groupPriceMinRiders'
  | 'groupPriceMaxRiders'
  | 'contextPrice'
>;

export function readSupportedResorts(resorts: unknown): SearchResortPricing[] {
  return recordsOf(resorts).map((resort) => ({
    id: textOf(resort.id),
    name: textOf(resort.name),
    settlementCurrency: textOf(resort.settlementCurrency) || undefined,
    privatePrice: numberOf(resort.privatePrice),
    // A price of 0 means that there is none.
    groupPrice: numberOf(resort.groupPrice) || null,
    groupPriceMinRiders: numberOf(resort.groupPriceMinRiders),
    groupPriceMaxRiders: numberOf(resort.groupPriceMaxRiders),
    pricingConfirmed: resort.pricingConfirmed === true,
  }));
}

/**
 * Returns the prices at the searched resort, or else at the first one, in that resort's currency.
 * Unlike in a list of coaches, the prices at other resorts do not matter.
 */
export function pricesAtSearchedResort(
  resorts: SearchResortPricing[],
  search: CoachSearchRouteParams = {},
): Prices {
  const resort = resorts.find(({ id }) => search.resortIds?.includes(id)) ?? resorts[0];
  const amount = resort?.pricingConfirmed ? resort.privatePrice : undefined;
  if (resort === undefined || amount === undefined) return { pricingPending: true };

  const currency = (resort.settlementCurrency ?? '').toUpperCase();
  const inYen = (price?: { amount: number }) => (currency === 'JPY' ? price?.amount : undefined);
  const hourly = { amount, currency };
  const group =
    resort.groupPrice === null
      ? undefined
      : {
          amount: resort.groupPrice,
          currency,
          minRiders: resort.groupPriceMinRiders,
          maxRiders: resort.groupPriceMaxRiders,
        };
  return {
    pricingPending: false,
    displayPrivateHourly: hourly,
    displayGroupHourly: group,
    privatePriceJpy: inYen(hourly),
    groupPriceJpy: inYen(group),
    groupPriceMinRiders: group?.minRiders,
    groupPriceMaxRiders: group?.maxRiders,
    contextPrice: priceForRiders(search.riders ?? 1, hourly, group),
  };
}

function priceForRiders(
  riders: number,
  hourly: { amount: number; currency: string },
  group: Prices['displayGroupHourly'],
): ContextPrice {
  // A limit of 0 means no limit.
  const fitsGroup =
    group &&
    riders > 1 &&
    riders >= (group.minRiders || 0) &&
    riders <= (group.maxRiders || Infinity);
  const { amount, currency } = fitsGroup ? group : hourly;
  return fitsGroup
    ? { amount, currency, unit: 'person_hour', kind: 'group', pricingConfirmed: true }
    : { amount, currency, unit: 'hour', kind: 'private', pricingConfirmed: true };
}
