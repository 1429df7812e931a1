import { refusal } from '../../core/refusal';
import { users } from '../../data/users';
import type { Family } from '../../family';
import { signedIn } from '../../hosted/call';
import { answer } from '../answers';

/** Returns an account's role and status. */
export const identity: Family = ({ web, procedures, state }) => {
  const ofAccount = (id: string) =>
    users(state)
      .filter((user) => user.id === id)
      .map(({ role, status }) => ({ user_id: id, role, status }));

  procedures.set('release112_get_mobile_account_identity', {
    run: (_, account) => ofAccount(account.id),
  });

  web.get('/api/mobile/auth/identity', (call) => {
    const [data] = ofAccount(signedIn(call).id);
    if (!data) throw refusal(404, 'ACCOUNT_NOT_FOUND');
    return answer(data);
  });
};
