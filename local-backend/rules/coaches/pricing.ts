import { clamp } from '../../../src/domain/clamp';
import type { Backend } from '../../backendContext';
import { inLanguage, type InThreeLanguages } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import { records, type State } from '../../core/State';
import type { Coach, LessonPrices } from '../../data/coaches/coach';
import { currencyOf } from '../../data/resorts';
import { yenWorth } from '../money';
import { notify } from '../notify';
import { COMMISSION_PERCENT } from '../prices';

type YenBounds = readonly [least: number, offered: number, most: number];

const BOUNDS_BY_LEVEL: Record<Coach['level'], Record<'private' | 'group', YenBounds>> = {
  level_1: { private: [5000, 8000, 15_000], group: [2000, 3500, 8000] },
  level_2: { private: [7000, 11_000, 22_000], group: [2500, 4500, 10_000] },
  level_3: { private: [9000, 15_000, 35_000], group: [3000, 6000, 14_000] },
};

const GROUP_SIZES = { least: 2, most: 50 };

/** The API names these fields for yen, but they contain amounts in the coach's currency. */
function boundsIn(currency: string, bounds: YenBounds) {
  const [minJpy = 0, baselineJpy = 0, maxJpy = 0] = bounds.map(
    (yen) => Math.round((yen * yenWorth(currency)) / 10) * 10,
  );
  return { minJpy, baselineJpy, maxJpy };
}

/** The allowed hourly prices for the coach's level, in the currency of the coach's resorts. */
export function pricingPolicyOf({ level, resorts: [main] }: Coach) {
  const currency = main ? currencyOf(main) : 'JPY';
  return {
    currency,
    commissionPercent: COMMISSION_PERCENT,
    private: boundsIn(currency, BOUNDS_BY_LEVEL[level].private),
    group: boundsIn(currency, BOUNDS_BY_LEVEL[level].group),
  };
}

const publications = records(() => new Map<string, { version: number; effectiveAt: number }>());

/** The number of the latest publication of a coach's prices, and when it took effect. */
export function publicationOf(state: State, coach: Coach) {
  const first = { version: 1, effectiveAt: state.dataSet.loadedAt.getTime() };
  return publications(state).get(coach.id) ?? first;
}

/**
 * Publishes new prices. They apply immediately and at all the coach's resorts; existing orders keep
 * their prices.
 */
export function publishPrices(state: State, coach: Coach, prices: LessonPrices, basedOn: unknown) {
  const { version } = publicationOf(state, coach);
  const policy = pricingPolicyOf(coach);
  const { group } = prices;
  const isAllowed = (price: number, { minJpy, maxJpy }: typeof policy.private) =>
    price >= minJpy && price <= maxJpy;
  if (coach.resorts.length === 0) throw refusal(409, 'RESORT_REQUIRED');
  if (basedOn !== version) throw refusal(409, 'DRAFT_VERSION_CONFLICT');
  if (
    !isAllowed(prices.private, policy.private) ||
    (group && !isAllowed(group.price, policy.group))
  ) {
    throw refusal(422, 'PRICE_OUT_OF_RANGE');
  }
  if (group && !isGroupSize(group)) throw refusal(422, 'INVALID_GROUP_SIZE');
  setPrices(state, coach, prices);
}

function setPrices(state: State, coach: Coach, prices: LessonPrices): void {
  const { version } = publicationOf(state, coach);
  coach.prices = prices;
  delete coach.unpricedResorts;
  publications(state).set(coach.id, { version: version + 1, effectiveAt: state.now() });
}

const CONVERTED: InThreeLanguages = [
  'A private lesson in your new country costs {price} an hour. Your open times keep their hours, in local time.',
  '你的雪场已更换到其他国家或地区，私教课现为每小时 {price}。已开放的时段保持原来的钟点，按当地时间计算。',
  '你的滑雪場已改到其他國家或地區，私人課程現為每小時 {price}。已開放的時段維持原本的鐘點，以當地時間計算。',
];

/**
 * Converts the prices of a coach who has moved to a country with another currency, within the
 * limits for the coach's level, so that learners can still book. Notifies the coach.
 */
export function convertPrices(backend: Backend, coach: Coach, from: string): void {
  const { currency, ...bounds } = pricingPolicyOf(coach);
  const { private: alone, group } = coach.prices;
  if (currency === from || alone === 0) return;
  const converted = (price: number, { minJpy, maxJpy }: typeof bounds.private) =>
    clamp(Math.round((price * yenWorth(currency)) / yenWorth(from)), minJpy, maxJpy);
  const price = converted(alone, bounds.private);
  setPrices(backend.state, coach, {
    private: price,
    ...(group && { group: { ...group, price: converted(group.price, bounds.group) } }),
  });
  notify(backend, coach.id, 'coach.prices_converted', {
    body: (language) => inLanguage(language, CONVERTED).replace('{price}', `${currency} ${price}`),
  });
}

function isGroupSize({ min, max }: { min: number; max: number }): boolean {
  const isInOrder = GROUP_SIZES.least <= min && min <= max && max <= GROUP_SIZES.most;
  return isInOrder && [min, max].every(Number.isInteger);
}
