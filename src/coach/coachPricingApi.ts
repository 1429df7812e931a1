import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  recordsOf,
  textOf,
  textOrNull,
} from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';

import { COACH_API, readCoachRecord, writeCoachRecord } from './callCoachApi';
import { type CoachResortItem, readCoachResortItems } from './coachResort';

/** Prices per hour. The group price is per person, and null if the coach teaches no groups. */
export interface CoachPriceRecord {
  private_price_jpy: number | null;
  group_price_jpy: number | null;
  min_group_size: number | null;
  max_group_size: number | null;
  effective_at: string | null;
}

export interface PriceBounds {
  minJpy: number;
  maxJpy: number;
  /** The suggested price for a coach who has not set one yet. */
  baselineJpy: number;
}

export interface PricingPolicy {
  private: PriceBounds;
  group: PriceBounds;
  commissionPercent: number;
  currency: string;
}

export interface PricingBootstrap {
  /** The first entry is the current price. The list is empty before the first save. */
  current: CoachPriceRecord[];
  policy: PricingPolicy;
  resorts: CoachResortItem[];
  level: string;
  /** "applied" while the coach's level has been requested but not approved yet. */
  levelSource: string;
  version: number;
}

interface PricingSaveRequest {
  privatePriceJpy: number;
  groupEnabled: boolean;
  groupPriceJpy: number;
  minGroupSize: number;
  maxGroupSize: number;
  expectedVersion: number;
}

const readPrice = (price: Fields): CoachPriceRecord => ({
  private_price_jpy: numberOf(price.private_price_jpy) ?? null,
  group_price_jpy: numberOf(price.group_price_jpy) ?? null,
  min_group_size: numberOf(price.min_group_size) ?? null,
  max_group_size: numberOf(price.max_group_size) ?? null,
  effective_at: textOrNull(price.effective_at),
});

const readBounds = ({ minJpy, maxJpy, baselineJpy }: Fields): PriceBounds => ({
  minJpy: countOf(minJpy),
  maxJpy: countOf(maxJpy),
  baselineJpy: countOf(baselineJpy),
});

const readPolicy = (policy: Fields): PricingPolicy => ({
  private: readBounds(fieldsOf(policy.private)),
  group: readBounds(fieldsOf(policy.group)),
  commissionPercent: countOf(policy.commissionPercent),
  currency: textOf(policy.currency) || 'JPY',
});

/** Returns undefined without a policy: the editor would otherwise reject every price. */
function readPricing(response: Fields): PricingBootstrap | undefined {
  if (!response.policy) return undefined;
  return {
    current: recordsOf(response.current).map(readPrice),
    policy: readPolicy(fieldsOf(response.policy)),
    resorts: readCoachResortItems(response.resorts),
    level: textOf(response.level),
    levelSource: textOf(response.levelSource),
    version: countOf(response.version),
  };
}

export function fetchPricing() {
  return readCoachRecord(readPricing, `${COACH_API}/pricing/bootstrap`);
}

export function savePricing(request: PricingSaveRequest) {
  return writeCoachRecord(
    ({ effectiveAt }) => ({ effectiveAt: textOrNull(effectiveAt) }),
    `${COACH_API}/pricing`,
    {
      method: 'PUT',
      body: { ...request, idempotencyKey: randomUuid() },
      changes: 'coachPrices',
    },
  );
}
