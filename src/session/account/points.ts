import { type Fields, numberOf, textOf, textOrNull } from '@/domain/fields';

import { callAccountRecord, fetchAccountPage } from './accountApi';

export interface PointsSummary {
  available: number;
  /** Held for refunds that are under way. */
  pending: number;
  expiring: number;
  earliestExpiry: string | null;
  earned: number;
  used: number;
  expired: number;
}

export interface PointsRules {
  /** What one point is worth. */
  pointsPerUnitJpy: number;
  orderCompletionReward: number;
  reviewReward: number;
  ttlDays: number;
}

export interface PointsLedgerEntry {
  id: string;
  /** Above 0 for points gained, below for points spent or lost. */
  points: number;
  change_type: string;
  expires_at: string | null;
  created_at: string | null;
}

const ROOT = '/api/mobile/account/points';

const readSummary = (answer: Fields): PointsSummary => ({
  available: numberOf(answer.available),
  pending: numberOf(answer.pending),
  expiring: numberOf(answer.expiring),
  earliestExpiry: textOrNull(answer.earliestExpiry),
  earned: numberOf(answer.earned),
  used: numberOf(answer.used),
  expired: numberOf(answer.expired),
});

const readRules = (answer: Fields): PointsRules => ({
  pointsPerUnitJpy: numberOf(answer.pointsPerUnitJpy),
  orderCompletionReward: numberOf(answer.orderCompletionReward),
  reviewReward: numberOf(answer.reviewReward),
  ttlDays: numberOf(answer.ttlDays),
});

const readEntry = (item: Fields): PointsLedgerEntry => ({
  id: textOf(item.id),
  points: numberOf(item.points),
  change_type: textOf(item.change_type),
  expires_at: textOrNull(item.expires_at),
  created_at: textOrNull(item.created_at),
});

export function fetchPointsSummary() {
  return callAccountRecord(readSummary, `${ROOT}/summary`);
}

export function fetchPointsRules() {
  return callAccountRecord(readRules, `${ROOT}/rules`);
}

export function fetchPointsLedger(cursor?: string | null) {
  return fetchAccountPage(readEntry, `${ROOT}/ledger?limit=20`, cursor);
}
