import { countOf, type Fields, fieldsOf, textOf, textOrNull } from '@/domain/fields';

import { callAccountRecord, fetchAccountPage } from './callAccountApi';

export interface InviteSummary {
  inviteCode: string | null;
  registeredCount: number;
  /** How many invited friends have met the condition for the reward. */
  qualifiedCount: number;
  earnedPoints: number;
  /** The points that each of the two users gets. */
  rewards: { inviter: number; invitee: number };
  /** The condition for the reward: "coach_approved", or else a first eligible order. */
  qualification: string;
}

export interface InviteRecord {
  id: string;
  /** "rewarded" once the points have been credited. */
  status: string;
  friendName: string;
  friendAvatarUrl: string | null;
  registeredAt: string | null;
  qualifiedAt: string | null;
}

const ROOT = '/api/mobile/account/invites';

function readSummary(data: Fields): InviteSummary {
  const rewards = fieldsOf(data.rewards);
  return {
    inviteCode: textOrNull(data.inviteCode),
    registeredCount: countOf(data.registeredCount),
    qualifiedCount: countOf(data.qualifiedCount),
    earnedPoints: countOf(data.earnedPoints),
    rewards: { inviter: countOf(rewards.inviter), invitee: countOf(rewards.invitee) },
    qualification: textOf(data.qualification),
  };
}

const readInvite = (item: Fields): InviteRecord => ({
  id: textOf(item.id),
  status: textOf(item.status),
  friendName: textOf(item.friendName),
  friendAvatarUrl: textOrNull(item.friendAvatarUrl),
  registeredAt: textOrNull(item.registeredAt),
  qualifiedAt: textOrNull(item.qualifiedAt),
});

export function fetchInviteSummary() {
  return callAccountRecord(readSummary, `${ROOT}/summary`);
}

export function fetchInviteShareLink() {
  const read = ({ shareUrl }: Fields) => ({ shareUrl: textOrNull(shareUrl) });
  return callAccountRecord(read, `${ROOT}/share-link`);
}

export function fetchInvites(cursor?: string | null) {
  return fetchAccountPage(readInvite, `${ROOT}?limit=20`, cursor);
}
