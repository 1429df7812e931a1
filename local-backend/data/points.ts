import { DAY_MS } from '../../src/domain/durations';
import { records } from '../core/State';
import { people } from './people';

/** A row of the points ledger, as the app receives it, and its owner. */
export interface PointsEntry {
  id: string;
  userId: string;
  points: number;
  change_type: string;
  created_at: string;
  /** When gained points expire. */
  expires_at: string | null;
}

export const POINTS_RULES = {
  pointsPerUnitJpy: 1,
  orderCompletionReward: 300,
  reviewReward: 50,
  ttlDays: 365,
};

/** Each entry: how many days ago, the type, and the number of points. */
type History = [daysAgo: number, changeType: string, points: number][];

// Points from lessons and reviews, and spent points, come from the sample orders.
const LEARNER: History = [
  [13, 'invite_reward', 500],
  [34, 'expired', -500],
  [290, 'invite_reward', 500],
  [301, 'manual_adjust', 100],
  [399, 'register_bonus', 500],
];

const COACH: History = [
  [21, 'invite_reward', 500],
  [120, 'register_bonus', 500],
];

/** All entries, newest first. */
export const pointsLedger = records<PointsEntry[]>(({ dataSet }) => {
  if (dataSet.name === 'empty') return [];
  const entriesOf = ({ id: userId }: { id: string }, history: History) =>
    history.map(([daysAgo, change_type, points]) => {
      const createdAt = dataSet.loadedAt.getTime() - daysAgo * DAY_MS;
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
