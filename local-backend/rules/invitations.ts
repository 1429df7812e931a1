import { iso } from '../core/time';
import { INVITE_REWARDS, invites } from '../data/invites';
import type { Backend } from '../family';
import { notify } from './notify';
import { bookPoints } from './points';

/** Somebody has met the condition of an invitation; if there was one, both sides get points, once. */
export function rewardInvitationOf(backend: Backend, friendId: string): void {
  const { state } = backend;
  const invite = invites(state).find((entry) => entry.friendId === friendId);
  if (!invite || invite.qualifiedAt) return;
  invite.qualifiedAt = iso(state.now());
  bookPoints(state, invite.inviterId, 'invite_reward', INVITE_REWARDS.inviter);
  bookPoints(state, friendId, 'invite_reward', INVITE_REWARDS.invitee);
  notify(backend, invite.inviterId, 'points.invite_reward_inviter');
  notify(backend, friendId, 'points.invite_reward_invitee');
}
