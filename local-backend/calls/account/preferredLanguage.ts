import { LANGUAGES } from '../../core/languages';
import { refusal } from '../../core/refusal';
import { findUser, users } from '../../data/users';
import type { Family } from '../../family';
import { sentRecord, signedIn } from '../../hosted/call';
import { answer } from '../answers';

export const preferredLanguage: Family = ({ web, tables, state }) => {
  web.post('/api/user/preferred-language', async (call) => {
    const account = signedIn(call);
    const { preferred_language: language } = await sentRecord(call);
    const user = findUser(state, account.id);
    if (!user) throw refusal(404, 'ACCOUNT_NOT_FOUND');
    if (typeof language !== 'string' || !LANGUAGES.includes(language)) {
      throw refusal(400, 'INVALID_LANGUAGE');
    }
    user.preferred_language = language;
    user.updated_at = new Date().toISOString();
    return answer({ preferred_language: language });
  });

  // The app writes its row itself when the call above fails.
  tables.set('users', {
    rows: () => users(state),
    mayRead: (row, accountId) => row.id === accountId,
    writable: ['preferred_language', 'updated_at'],
  });
};
