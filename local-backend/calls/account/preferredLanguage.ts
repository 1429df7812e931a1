import { refusal } from '../../core/refusal';
import { users } from '../../data/users';
import type { Family } from '../../family';
import { sentRecord, signedIn } from '../../hosted/call';

const LANGUAGES = ['en', 'zh-CN', 'zh-TW'];

export const preferredLanguage: Family = ({ web, tables, state }) => {
  web.post('/api/user/preferred-language', async (call) => {
    const account = signedIn(call);
    const { preferred_language: language } = await sentRecord(call);
    const user = users(state).find(({ id }) => id === account.id);
    if (!user) throw refusal(404, 'ACCOUNT_NOT_FOUND');
    if (typeof language !== 'string' || !LANGUAGES.includes(language)) {
      throw refusal(400, 'INVALID_LANGUAGE');
    }
    user.preferred_language = language;
    user.updated_at = new Date().toISOString();
    return Response.json({ ok: true, data: { preferred_language: language } });
  });

  // The app writes its row itself when the call above fails.
  tables.set('users', {
    rows: () => users(state),
    mayRead: (row, accountId) => row.id === accountId,
    writable: ['preferred_language', 'updated_at'],
  });
};
