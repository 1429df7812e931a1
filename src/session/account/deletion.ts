import { isAuthRetryableFetchError } from '@supabase/supabase-js';

import { countOf, type Fields, fieldsOf, recordsOf, textOf } from '@/domain/fields';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { fetchWebApi, type WebApiResult } from '@/runtime/network/webApiClient';

import { currentSession } from '../currentSession';
import { callAccountRecord } from './accountApi';
import type { AccountDeletionContact } from './contacts';

export interface AccountDeletionEligibility {
  eligible: boolean;
  role: string;
  /** What must be settled first. */
  blockers: { code: string; count?: number }[];
  /** What is lost. */
  impact: { points: number };
}

export interface AccountDeletionConfirmRequest extends AccountDeletionContact {
  otp: string;
  reasonCode: string | null;
}

const CONFIRM_DEADLINE_MS = 45_000;
const UNKNOWN_USER = /\buser\b.*\b(not found|does not exist)\b/i;

function readEligibility(answer: Fields): AccountDeletionEligibility {
  return {
    eligible: answer.eligible === true,
    role: textOf(answer.role),
    blockers: recordsOf(answer.blockers).map(({ code, count }) => ({
      code: textOf(code),
      ...(typeof count === 'number' && { count }),
    })),
    impact: { points: countOf(fieldsOf(answer.impact).points) },
  };
}

export function fetchAccountDeletionEligibility() {
  return callAccountRecord(readEligibility, '/api/mobile/account/deletion/eligibility');
}

/** Has a code sent. The result's data is the whole answer, with an "ok" of its own. */
export function requestAccountDeletionOtp(kind: AccountDeletionContact['kind'], value: string) {
  const body = JSON.stringify({ kind, value });
  return fetchWebApi('/api/account-deletion/otp', { method: 'POST', body });
}

/**
 * Deletes the account for good; the result's data is the whole answer. When no answer came although
 * the account is gone, the result says so as an answer would.
 */
export async function confirmAccountDeletion(
  request: AccountDeletionConfirmRequest,
): Promise<WebApiResult> {
  const sessionBefore = await currentSession();
  const result = await fetchWebApi(
    '/api/account-deletion/confirm',
    { method: 'POST', body: JSON.stringify({ ...request, acknowledged: true }) },
    {
      totalDeadlineMs: CONFIRM_DEADLINE_MS,
      attemptTimeoutMs: CONFIRM_DEADLINE_MS,
      foregroundRequired: false,
    },
  );
  const isUnanswered = !result.ok && result.status === 0;
  if (!isUnanswered || !sessionBefore || !(await isAccountGone())) return result;
  const data = { deleted: true, requestId: '', recovered: true };
  return { ok: true, data: { ok: true, data } };
}

async function isAccountGone(): Promise<boolean> {
  const { auth } = getSupabase();
  try {
    const { data, error } = await auth.getSession();
    // A session that has to be refreshed can't be read without a connection: that tells nothing.
    if (!data.session) return !isAuthRetryableFetchError(error);
    const user = await auth.getUser();
    if (!user.error) return false;
    const { status = 0, message } = user.error;
    return status === 401 || status === 403 || UNKNOWN_USER.test(message);
  } catch {
    return false;
  }
}
