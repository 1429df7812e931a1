import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { env, isSupabaseConfigured } from '../config/mobileEnv';
import { backendFetch } from './backendFetch';
import { sessionStore } from './storedSession';

let client: SupabaseClient | undefined;

/** Returns the app's only backend client, which is created on first use. */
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
