import type { AddRoutes } from '../../backendContext';
import { LANGUAGES } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import { findUser, users } from '../../data/users';
import { jsonBody, requireAccount } from '../../hosted/call';
import { respond } from '../responses';

export const preferredLanguage: AddRoutes = ({ web, tables, state }) => {
  web.post('/api/user/preferred-language', async (call) => {
    const account = requireAccount(call);
    const { preferred_language: language } = await jsonBody(call);
    const user = findUser(state, account.id);
    if (!user) throw refusal(404, 'ACCOUNT_NOT_FOUND');
    if (typeof language !== 'string' || !LANGUAGES.includes(language)) {
      throw refusal(400, 'INVALID_LANGUAGE');
    }
    user.preferred_language = language;
    user.updated_at = new Date().toISOString();
    return respond({ preferred_language: language });
  });

  // The app writes its row itself when the call above fails.
  tables.set('users', {
    rows: () => users(state),
    mayRead: (row, accountId) => row.id === accountId,
    writable: ['preferred_language', 'updated_at'],
  });
};
