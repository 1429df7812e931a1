import type { Session } from '@supabase/supabase-js';

import { getSupabase, isSupabaseConfigured } from '@/runtime/backend/supabaseClient';

/** The session that the backend client holds; null when there is none or it can't be read. */
export async function currentSession(): Promise<Session | null> {
  if (!isSupabaseConfigured) return null;
  try {
    const { data } = await getSupabase().auth.getSession();
    return data.session;
  } catch {
    return null;
  }
}
