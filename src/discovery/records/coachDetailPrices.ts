import { numberOf, recordsOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import type { ContextPrice, MobileCoachDetail } from '../coachDetailTypes';
import type { SearchResortPricing } from '../coachTypes';
import { destinationName } from '../common/destinationNames';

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
 * Returns the coach's resorts that a search asks for: by their ids, or else by its keyword, which
 * may be the name of a featured destination. Empty if it asks for none of them.
 */
export function searchedResorts(
  resorts: SearchResortPricing[],
  { resortIds = [], q, query }: CoachSearchRouteParams,
  locale: Locale,
): SearchResortPricing[] {
  const byId = resorts.filter(({ id }) => resortIds.includes(id));
  const keyword = (q ?? query ?? '').trim();
  if (byId.length > 0 || !keyword) return byId;
  const names = [keyword, destinationName(keyword, locale)].map((name) => name.toLowerCase());
  return resorts.filter((resort) => names.some((name) => resort.name.toLowerCase().includes(name)));
}

/**
 * Returns the prices at a resort, in its currency. Unlike in a list of coaches, the prices at other
 * resorts do not matter.
 */
export function pricesAt(resort: SearchResortPricing | undefined, riders = 1): Prices {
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
    contextPrice: priceForRiders(riders, hourly, group),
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
