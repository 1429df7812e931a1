import { type AuthError, isAuthRetryableFetchError } from '@supabase/supabase-js';

import { endSignInCalls } from '@/runtime/backend/signInCalls';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { isSentBefore } from '@/runtime/CodeRequests';

/** Why the auth service did not carry out a call. */
export interface SignInRefusal {
  reason:
    'unreachable' | 'server_trouble' | 'sent_before' | 'too_often' | 'not_confirmed' | 'refused';
  /** The auth service's message, in English. */
  message: string;
}

/** Makes one call to the auth client; returns null on success and the reason on failure. */
export async function callAuthClient(
  call: (auth: ReturnType<typeof getSupabase>['auth']) => Promise<{ error: AuthError | null }>,
): Promise<SignInRefusal | null> {
  endSignInCalls();
  try {
    const { error } = await call(getSupabase().auth);
    return error && { reason: reasonOf(error), message: error.message };
  } catch {
    return { reason: 'unreachable', message: '' };
  }
}

function reasonOf(error: AuthError): SignInRefusal['reason'] {
  if (isAuthRetryableFetchError(error)) return error.status ? 'server_trouble' : 'unreachable';
  if (isSentBefore(error.message)) return 'sent_before';
  if (error.code?.endsWith('_rate_limit')) return 'too_often';
  return error.code === 'email_not_confirmed' ? 'not_confirmed' : 'refused';
}
