import { refusal } from '../core/Refusal';
import type { Coach } from '../data/coaches/coach';
import type { LessonPrice, Order, Riders } from '../data/orders';
import { POINTS_RULES } from '../data/points';
import { currencyOf, type Resort } from '../data/resorts';
import { inYen, roundMoney, yenWorth } from './money';

export interface YenPrices {
  private: number;
  group: number | null;
}

/**
 * Returns the hourly prices in yen, for the given resorts or else for all of the coach's. Returns
 * `undefined` if the price is unconfirmed at any of them.
 */
export function pricesInYen(coach: Coach, resortIds: string[] = []): YenPrices | undefined {
  const { resorts, unpricedResorts = [], prices } = coach;
  const requested = resorts.filter(({ id }) => resortIds.includes(id));
  const relevant = requested.length > 0 ? requested : resorts;
  const [main] = relevant;
  if (!main || relevant.some((resort) => unpricedResorts.includes(resort))) return undefined;
  const currency = currencyOf(main);
  return {
    private: inYen(prices.private, currency),
    group: prices.group ? inYen(prices.group.price, currency) : null,
  };
}

/** The platform's share of the price of a lesson. The coach earns the rest. */
export const COMMISSION_PERCENT = 15;

/** The highest share of a lesson's price that can be paid with points. */
const POINTS_SHARE = 0.1;

export const pointValueIn = (currency: string) =>
  POINTS_RULES.pointsPerUnitJpy * yenWorth(currency);

/** The highest number of points that can be spent on a lesson with this price. */
export function mostPointsFor({ subtotal, currency }: Pick<LessonPrice, 'subtotal' | 'currency'>) {
  return Math.floor((subtotal * POINTS_SHARE) / pointValueIn(currency));
}

function hourlyPriceOf({ prices }: Coach, { lessonType, adults, children }: Riders): number {
  const count = adults + children;
  const { min = 2, max = 0, price = 0 } = prices.group ?? {};
  const fits = lessonType === 'private' ? count === 1 : count >= min && count <= max;
  const areCounts = [adults, children].every((part) => Number.isInteger(part) && part >= 0);
  if (!fits || !areCounts) throw refusal(400, 'INVALID_RIDER_COUNTS');
  return lessonType === 'private' ? prices.private : price * count;
}

/** What these hours of teaching cost at the coach's current prices. */
function subtotalOf(coach: Coach, resort: Resort, lesson: Riders & { hours: number }): number {
  if (!coach.resorts.includes(resort) || coach.unpricedResorts?.includes(resort)) {
    throw refusal(409, 'COACH_PRICING_REQUIRED');
  }
  return roundMoney(hourlyPriceOf(coach, lesson) * lesson.hours, currencyOf(resort));
}

/** Calculates all amounts from the subtotal. Limits the points to the allowed number. */
function priceFrom(
  subtotal: number,
  currency: string,
  lesson: Pick<LessonPrice, 'hours' | 'points'>,
): LessonPrice {
  const points = Math.min(lesson.points, mostPointsFor({ subtotal, currency }));
  const pointsDeduction = roundMoney(points * pointValueIn(currency), currency);
  const commission = roundMoney((subtotal * COMMISSION_PERCENT) / 100, currency);
  return {
    currency,
    hours: lesson.hours,
    subtotal,
    points,
    pointsDeduction,
    payable: roundMoney(subtotal - pointsDeduction, currency),
    commission,
    // The platform pays for points, so they do not reduce the coach's earnings.
    earnings: roundMoney(subtotal - commission, currency),
  };
}

/** Calculates the price of a lesson, for quotes and orders alike. */
export const priceOfLesson = (
  coach: Coach,
  resort: Resort,
  lesson: Riders & { hours: number; points: number },
): LessonPrice => priceFrom(subtotalOf(coach, resort, lesson), currencyOf(resort), lesson);

/** The hours of an order keep their price. Only more hours cost what the coach asks now. */
export function priceWithHours(coach: Coach, order: Order, hours: number): LessonPrice {
  const { price, resort } = order;
  const more = hours - price.hours;
  if (more <= 0) return price;
  const subtotal = price.subtotal + subtotalOf(coach, resort, { ...order, hours: more });
  return priceFrom(subtotal, price.currency, { hours, points: price.points });
}
