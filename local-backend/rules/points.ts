import { randomUUID } from 'node:crypto';

import { DAY_MS } from '../../src/domain/durations';
import type { State } from '../core/State';
import { iso } from '../core/time';
import { POINTS_RULES, type PointsEntry, pointsLedger } from '../data/points';

const EXPIRES_SOON_MS = 30 * DAY_MS;

/** Adds an entry to the points ledger. Spent points are negative. */
export function bookPoints(state: State, userId: string, changeType: string, points: number) {
  const now = state.now();
  const entry: PointsEntry = {
    id: randomUUID(),
    userId,
    points,
    change_type: changeType,
    created_at: iso(now),
    expires_at: points > 0 ? iso(now + POINTS_RULES.ttlDays * DAY_MS) : null,
  };
  if (points === 0) return entry;
  const ledger = pointsLedger(state);
  ledger.unshift(entry);
  ledger.sort((a, b) => b.created_at.localeCompare(a.created_at));
  return entry;
}

export function pointsSummary(state: State, userId: string) {
  const own = pointsLedger(state).filter((entry) => entry.userId === userId);
  const sum = (entries: PointsEntry[]) => entries.reduce((total, { points }) => total + points, 0);
  const of = (...types: string[]) => sum(own.filter((entry) => types.includes(entry.change_type)));

  const pending = of('refund_points_pending');
  const used = -of('payment_deduction', 'refund_points_released', 'refund_points_rollback');
  const expired = -of('expired');
  const available = sum(own) - pending;
  const now = state.now();
  const expiring = own.filter(({ expires_at: expiry }) => {
    const left = expiry ? Date.parse(expiry) - now : 0;
    return left > 0 && left <= EXPIRES_SOON_MS;
  });
  return {
    available,
    pending,
    // The oldest points are spent first, so no more can expire than are available.
    expiring: Math.min(available, sum(expiring)),
    earliestExpiry: expiring.at(-1)?.expires_at ?? null,
    earned: available + used + expired,
    used,
    expired,
  };
}
