import { getSupabase } from '@/runtime/backend/supabaseClient';
import { callApi } from '@/runtime/network/apiClient';
import { newestOnly } from '@/runtime/newestOnly';

import type { Locale } from './locales';

/**
 * Sends the signed-in user's language to the backend. If the web API fails, the table is updated
 * directly.
 */
export async function syncPreferredLanguage(locale: Locale): Promise<void> {
  const supabase = getSupabase();
  const { data } = await supabase.auth.getSession();
  const session = data.session;
  if (!session?.user) return;

  await supabase.auth.updateUser({ data: { preferred_language: locale } });
  const result = await callApi('/api/user/preferred-language', {
    method: 'POST',
    body: { preferred_language: locale },
  });
  if (result.ok) return;
  await supabase
    .from('users')
    .update({ preferred_language: locale, updated_at: new Date().toISOString() })
    .eq('id', session.user.id);
}

/** Handles quick changes, so that the backend stores the latest choice. */
export const syncNewestPreferredLanguage = newestOnly(syncPreferredLanguage);
