import type { Backend } from '../backendContext';
import { iso } from '../core/time';
import { INVITE_REWARDS, invites } from '../data/invites';
import { notify } from './notify';
import { bookPoints } from './points';

/**
 * Rewards both sides of an invitation once the invited person has met its condition. Does nothing
 * for people who were not invited.
 */
export function rewardInvitation(backend: Backend, friendId: string): void {
  const { state } = backend;
  const invite = invites(state).find((entry) => entry.friendId === friendId);
  if (!invite || invite.qualifiedAt) return;
  invite.qualifiedAt = iso(state.now());
  bookPoints(state, invite.inviterId, 'invite_reward', INVITE_REWARDS.inviter);
  bookPoints(state, friendId, 'invite_reward', INVITE_REWARDS.invitee);
  notify(backend, invite.inviterId, 'points.invite_reward_inviter');
  notify(backend, friendId, 'points.invite_reward_invitee');
}
