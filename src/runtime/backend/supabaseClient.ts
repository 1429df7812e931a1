import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { env } from '../config/mobileEnv';
import { backendFetch } from './backendFetch';
import { sessionStore } from './storedSession';

let client: SupabaseClient | undefined;

/** Returns the app's only backend client, which is created on first use. */
export function getSupabase(): SupabaseClient {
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
