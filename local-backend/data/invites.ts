import { createHash } from 'node:crypto';

import { records } from '../core/State';
import { people } from './people';

interface Invite {
  id: string;
  inviterId: string;
  /** Missing for the sample friends, who have no account. */
  friendId: string | null;
  friendName: string;
  friendAvatarUrl: string | null;
  registeredAt: string;
  /** When the friend met the condition for the reward, if ever. */
  qualifiedAt: string | null;
}

export const INVITE_REWARDS = { inviter: 500, invitee: 300 };

/** The code that new users enter to say who invited them. */
export function inviteCode(userId: string): string {
  return createHash('sha256').update(userId).digest('hex').slice(0, 8).toUpperCase();
}

const DAY_MS = 86_400_000;

const FRIENDS: [inviter: { id: string }, name: string, registered: number, qualified?: number][] = [
  [people.learner, 'Hannah Vogel', 3],
  [people.learner, '陳冠宇', 20, 13],
  [people.learner, 'Oliver Grant', 62],
  [people.learner, 'Sofia Lind', 305, 290],
  [people.coach, 'Yuki Tanabe', 60, 21],
];

/** All invitations, newest first. */
export const invites = records<Invite[]>(({ dataSet }) => {
  if (dataSet.name === 'empty') return [];
  const ago = (days: number) => new Date(dataSet.loadedAt.getTime() - days * DAY_MS).toISOString();
  return FRIENDS.map(([inviter, friendName, registered, qualified], index) => ({
    id: `invite-${index + 1}`,
    inviterId: inviter.id,
    friendId: null,
    friendName,
    friendAvatarUrl: index % 2 ? `/img/avatars/skier-0${index + 1}.svg` : null,
    registeredAt: ago(registered),
    qualifiedAt: qualified === undefined ? null : ago(qualified),
  }));
});
