/*
 * Looks up an account's role and status for both a procedure and a web route.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { users } from '../../data/users';
import { requireAccount } from '../../hosted/call';
import { respond } from '../responses';

/** Returns an account's role and status. */
export const identity: AddRoutes = ({ web, procedures, state }) => {
  // Gives an empty list for an unknown account. The procedure returns that list as it is, while
  // the route takes its first entry and refuses with 404 if there is none.
  const ofAccount = (id: string) =>
    users(state)
      .filter((user) => user.id === id)
      .map(({ role, status }) => ({ user_id: id, role, status }));

  procedures.set('release112_get_mobile_account_identity', {
    run: (_, account) => ofAccount(account.id),
  });

  web.get('/api/mobile/auth/identity', (call) => {
    const [data] = ofAccount(requireAccount(call).id);
    if (!data) throw refusal(404, 'ACCOUNT_NOT_FOUND');
    return respond(data);
  });
};
