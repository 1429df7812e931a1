import { refusal } from '../core/refusal';
import type { Coach } from '../data/coaches/coach';
import type { LessonPrice, Riders } from '../data/orders';
import { POINTS_RULES } from '../data/points';
import { currencyOf, type Resort } from '../data/resorts';
import { inYen, roundMoney, yenWorth } from './money';

export interface YenPrices {
  private: number;
  group: number | null;
}

/**
 * What an hour costs in yen; nothing while the price is unconfirmed at any resort in question:
 * those that somebody asks for, or else all of the coach's.
 */
export function pricesInYen(coach: Coach, resortIds: string[] = []): YenPrices | undefined {
  const { resorts, unpricedResorts = [], prices } = coach;
  const asked = resorts.filter(({ id }) => resortIds.includes(id));
  const inQuestion = asked.length > 0 ? asked : resorts;
  const [main] = inQuestion;
  if (!main || inQuestion.some((resort) => unpricedResorts.includes(resort))) return undefined;
  const currency = currencyOf(main);
  return {
    private: inYen(prices.private, currency),
    group: prices.group ? inYen(prices.group.price, currency) : null,
  };
}

/** The platform's share of each lesson's price; the coach gets the rest. */
export const COMMISSION_PERCENT = 15;

/** The share of a lesson's price that points can pay. */
const POINTS_SHARE = 0.1;

/** What one point is worth in a currency. */
export const pointValueIn = (currency: string) =>
  POINTS_RULES.pointsPerUnitJpy * yenWorth(currency);

/** The most points that a lesson of this price takes, whatever the learner has. */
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

/** The one price rule, of quotes, orders and reschedules. It takes no more points than it may. */
export function priceOfLesson(
  coach: Coach,
  resort: Resort,
  lesson: Riders & { hours: number; points: number },
): LessonPrice {
  if (!coach.resorts.includes(resort) || coach.unpricedResorts?.includes(resort)) {
    throw refusal(409, 'COACH_PRICING_REQUIRED');
  }
  const currency = currencyOf(resort);
  const subtotal = roundMoney(hourlyPriceOf(coach, lesson) * lesson.hours, currency);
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
    // Points are the platform's gift: they do not reduce what the coach earns.
    earnings: roundMoney(subtotal - commission, currency),
  };
}
