import { countOf, type Fields, textOf, textOrNull } from '@/domain/fields';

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
  available: countOf(answer.available),
  pending: countOf(answer.pending),
  expiring: countOf(answer.expiring),
  earliestExpiry: textOrNull(answer.earliestExpiry),
  earned: countOf(answer.earned),
  used: countOf(answer.used),
  expired: countOf(answer.expired),
});

const readRules = (answer: Fields): PointsRules => ({
  pointsPerUnitJpy: countOf(answer.pointsPerUnitJpy),
  orderCompletionReward: countOf(answer.orderCompletionReward),
  reviewReward: countOf(answer.reviewReward),
  ttlDays: countOf(answer.ttlDays),
});

const readEntry = (item: Fields): PointsLedgerEntry => ({
  id: textOf(item.id),
  points: countOf(item.points),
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
