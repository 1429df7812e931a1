import { getSupabase, isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { fetchWebApi } from '@/runtime/network/webApiClient';
import { newestOnly } from '@/runtime/newestOnly';

import type { Locale } from './locales';

/** Tells the backend the signed-in user's language; the table is written when the web API fails. */
export async function syncPreferredLanguage(locale: Locale): Promise<void> {
  if (!isSupabaseConfigured) return;
  const supabase = getSupabase();
  const { data } = await supabase.auth.getSession();
  const session = data.session;
  if (!session?.user) return;

  await supabase.auth.updateUser({ data: { preferred_language: locale } });
  const result = await fetchWebApi('/api/user/preferred-language', {
    method: 'POST',
    body: JSON.stringify({ preferred_language: locale }),
  });
  if (result.ok) return;
  await supabase
    .from('users')
    .update({ preferred_language: locale, updated_at: new Date().toISOString() })
    .eq('id', session.user.id);
}

/** The same for quick changes of mind: the newest choice is the one that the backend keeps. */
export const syncNewestPreferredLanguage = newestOnly(syncPreferredLanguage);
