import { records, type State } from '../core/state';
import { people } from './people';

/** A row of the points ledger, as the app is shown it, with its owner. */
export interface PointsEntry {
  id: string;
  userId: string;
  points: number;
  change_type: string;
  created_at: string;
  /** Points gained are good until then. */
  expires_at: string | null;
}

export const POINTS_RULES = {
  pointsPerUnitJpy: 1,
  orderCompletionReward: 300,
  reviewReward: 50,
  ttlDays: 365,
};

const DAY_MS = 86_400_000;
const EXPIRES_SOON_MS = 30 * DAY_MS;

/** Days ago, what happened, and how many points it brought or took. */
type History = [daysAgo: number, changeType: string, points: number][];

const LEARNER: History = [
  [2, 'refund_points_pending', 200],
  [6, 'review_reward', 50],
  [8, 'order_reward', 300],
  [13, 'invite_reward', 500],
  [19, 'payment_deduction', -600],
  [27, 'review_reward', 50],
  [30, 'order_reward', 300],
  [34, 'expired', -500],
  [41, 'order_reward', 300],
  [43, 'refund_points_released', 400],
  [47, 'payment_deduction', -400],
  [52, 'review_reward', 50],
  [53, 'order_reward', 300],
  [66, 'order_reward', 300],
  [290, 'invite_reward', 500],
  [301, 'manual_adjust', 100],
  [304, 'payment_deduction', -800],
  [312, 'review_reward', 50],
  [313, 'order_reward', 300],
  [322, 'review_reward', 50],
  [324, 'order_reward', 300],
  [336, 'order_reward', 300],
  [345, 'review_reward', 50],
  [346, 'order_reward', 300],
  [399, 'register_bonus', 500],
];

const COACH: History = [
  [21, 'invite_reward', 500],
  [120, 'register_bonus', 500],
];

/** Newest first. */
export const pointsLedger = records<PointsEntry[]>(({ dataSet }) => {
  if (dataSet.name === 'empty') return [];
  const entriesOf = ({ id: userId }: { id: string }, history: History) =>
    history.map(([daysAgo, change_type, points]) => {
      const createdAt = dataSet.madeAt.getTime() - daysAgo * DAY_MS;
      const expiresAt = new Date(createdAt + POINTS_RULES.ttlDays * DAY_MS).toISOString();
      return {
        id: `${userId}-${daysAgo}`,
        userId,
        points,
        change_type,
        created_at: new Date(createdAt).toISOString(),
        expires_at: points > 0 ? expiresAt : null,
      };
    });
  return [...entriesOf(people.learner, LEARNER), ...entriesOf(people.coach, COACH)];
});

export function pointsSummary(state: State, userId: string) {
  const own = pointsLedger(state).filter((entry) => entry.userId === userId);
  const sum = (entries: PointsEntry[]) => entries.reduce((total, { points }) => total + points, 0);
  const of = (...types: string[]) => sum(own.filter((entry) => types.includes(entry.change_type)));

  const pending = of('refund_points_pending');
  const used = -of('payment_deduction', 'refund_points_released', 'refund_points_rollback');
  const expired = -of('expired');
  const available = sum(own) - pending;
  const now = Date.now();
  const expiring = own.filter(({ expires_at: expiry }) => {
    const left = expiry ? Date.parse(expiry) - now : 0;
    return left > 0 && left <= EXPIRES_SOON_MS;
  });
  return {
    available,
    pending,
    // What was gained first is spent first, so no more can expire than there is.
    expiring: Math.min(available, sum(expiring)),
    earliestExpiry: expiring.at(-1)?.expires_at ?? null,
    earned: available + used + expired,
    used,
    expired,
  };
}
