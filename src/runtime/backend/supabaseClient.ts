import { createClient, type SupabaseClient } from '@supabase/supabase-js';

import { secretStore } from '@/platform/secretStore';

import { env, isSupabaseConfigured } from '../config/mobileEnv';
import { timedSignal } from '../network/abortSignals';

export { isSupabaseConfigured };

const REQUEST_DEADLINE_MS = 30_000;

let client: SupabaseClient | undefined;

/**
 * The library itself would wait for ever: one refresh of the token that hangs would then hold up
 * every request that needs the session, and a sign-out too.
 */
const fetchInTime: typeof fetch = async (input, init) => {
  const timed = timedSignal(init?.signal, REQUEST_DEADLINE_MS, 'backend_request_timeout');
  try {
    return await fetch(input, { ...init, signal: timed.signal });
  } finally {
    timed.release();
  }
};

/** The one client of the hosted project, made when it is first asked for. */
export function getSupabase(): SupabaseClient {
  if (!isSupabaseConfigured) {
    throw new Error(
      'The backend is not configured: set the backend URL and the backend public key.',
    );
  }
  client ??= createClient(env.supabaseUrl, env.supabaseAnonKey, {
    auth: {
      storage: secretStore,
      persistSession: true,
      autoRefreshToken: true,
      detectSessionInUrl: false,
    },
    global: { fetch: fetchInTime },
  });
  return client;
}

/**
 * Makes the next call of `getSupabase` give a fresh client. For a minute after it failed to refresh
 * its token, the old one answers that it failed, even once the connection is back. Those who listen
 * to the old one hear nothing more.
 */
export function renewSupabase(): void {
  void client?.auth.dispose();
  client = undefined;
}
