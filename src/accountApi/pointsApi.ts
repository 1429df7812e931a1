import { countOf, type Fields, textOf, textOrNull } from '@/domain/fields';

import { callAccountRecord, fetchAccountPage } from './callAccountApi';

export interface PointsSummary {
  available: number;
  /** Points reserved for refunds in progress. */
  pending: number;
  expiring: number;
  earliestExpiry: string | null;
  earned: number;
  used: number;
  expired: number;
}

export interface PointsRules {
  /** The value of one point. */
  pointsPerUnitJpy: number;
  orderCompletionReward: number;
  reviewReward: number;
  ttlDays: number;
}

export interface PointsLedgerEntry {
  id: string;
  /** Positive for points gained, negative for points spent or expired. */
  points: number;
  change_type: string;
  expires_at: string | null;
  created_at: string | null;
}

const ROOT = '/api/mobile/account/points';

const readSummary = (data: Fields): PointsSummary => ({
  available: countOf(data.available),
  pending: countOf(data.pending),
  expiring: countOf(data.expiring),
  earliestExpiry: textOrNull(data.earliestExpiry),
  earned: countOf(data.earned),
  used: countOf(data.used),
  expired: countOf(data.expired),
});

const readRules = (data: Fields): PointsRules => ({
  pointsPerUnitJpy: countOf(data.pointsPerUnitJpy),
  orderCompletionReward: countOf(data.orderCompletionReward),
  reviewReward: countOf(data.reviewReward),
  ttlDays: countOf(data.ttlDays),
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
