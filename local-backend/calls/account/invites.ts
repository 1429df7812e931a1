import { randomUUID } from 'node:crypto';

import type { AddRoutes } from '../../backendContext';
import { iso } from '../../core/time';
import { INVITE_REWARDS, inviteCode, invites as allInvites } from '../../data/invites';
import { findUser, users } from '../../data/users';
import { requireAccount } from '../../hosted/call';
import { queryRefusal } from '../../hosted/rest';
import { pageOf, respond } from '../responses';

/** Only new users count as invited. */
const NEW_FOR_MS = 7 * 86_400_000;

export const invites: AddRoutes = ({ web, procedures, state, origin }) => {
  const root = '/api/mobile/account/invites';
  const invitesOf = (id: string) => allInvites(state).filter(({ inviterId }) => inviterId === id);

  web.get(`${root}/summary`, (call) => {
    const { id } = requireAccount(call);
    const own = invitesOf(id);
    const qualified = own.filter(({ qualifiedAt }) => qualifiedAt);
    const isCoach = users(state).some((user) => user.id === id && user.role === 'coach');
    return respond({
      inviteCode: inviteCode(id),
      registeredCount: own.length,
      qualifiedCount: qualified.length,
      earnedPoints: qualified.length * INVITE_REWARDS.inviter,
      rewards: INVITE_REWARDS,
      qualification: isCoach ? 'coach_approved' : 'first_order_completed',
    });
  });

  web.get(`${root}/share-link`, (call) =>
    respond({ shareUrl: `${origin()}/app/account?ref=${inviteCode(requireAccount(call).id)}` }),
  );

  web.get(root, (call) => {
    const { items, nextCursor } = pageOf(call, invitesOf(requireAccount(call).id));
    return respond({
      items: items.map(({ inviterId: _, friendId: __, ...invite }) => ({
        ...invite,
        status: invite.qualifiedAt ? 'rewarded' : 'registered',
      })),
      nextCursor,
    });
  });

  procedures.set('claim_invite_attribution', {
    run({ p_code: code }, friend) {
      const inviter = users(state).find(({ id }) => inviteCode(id) === code);
      const user = findUser(state, friend.id);
      const isInvited = allInvites(state).some(({ friendId }) => friendId === friend.id);
      const isNew = user && state.now() - Date.parse(user.created_at) < NEW_FOR_MS;
      if (!inviter || !isNew || isInvited || inviter.id === friend.id) {
        throw queryRefusal(400, 'P0001', 'INVITE_NOT_ATTRIBUTABLE');
      }
      allInvites(state).unshift({
        id: randomUUID(),
        inviterId: inviter.id,
        friendId: friend.id,
        friendName: user.display_name,
        friendAvatarUrl: user.avatar_url,
        registeredAt: iso(state.now()),
        qualifiedAt: null,
      });
      return null;
    },
  });
};
