import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { env, isSupabaseConfigured } from '../config/mobileEnv';
import { backendFetch } from './backendFetch';
import { sessionStore } from './storedSession';

export { isSupabaseConfigured };

let client: SupabaseClient | undefined;

/** The one client of the hosted project, made when it is first asked for. */
export function getSupabase(): SupabaseClient {
  if (!isSupabaseConfigured) {
    throw new Error(
      'The backend is not configured: set the backend URL and the backend public key.',
    );
  }
  client ??= createClient(env.supabaseUrl, env.supabaseAnonKey, {
    auth: {
      storage: sessionStore,
      persistSession: true,
      autoRefreshToken: true,
      detectSessionInUrl: false,
    },
    global: { fetch: backendFetch },
  });
  return client;
}
