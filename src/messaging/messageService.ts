import { type Fields, fieldsOf } from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import type { NetworkFailureKind } from '@/runtime/network/networkFailure';
import { fetchWebApi } from '@/runtime/network/webApiClient';

export type MessageApiResult<Data> =
  | { readonly ok: true; readonly data: Data }
  | {
      readonly ok: false;
      readonly error: string;
      /** 0 when no response came, 400 when the server refused in a response of its own form. */
      readonly status: number;
      readonly failure?: NetworkFailureKind;
    };

export interface EnsuredThread {
  threadId: string;
}

async function call<Data>(
  path: string,
  request: RequestInit,
  read: (data: Fields) => Data | undefined,
): Promise<MessageApiResult<Data>> {
  if (!isSupabaseConfigured) return { ok: false, error: 'supabase_not_configured', status: 0 };
  const result = await fetchWebApi(`/api/mobile/messages/${path}`, request);
  if (!result.ok) {
    const { error, status, failure } = result;
    return { ok: false, error, status, failure };
  }
  const { ok, data, error } = fieldsOf(result.data);
  const answer = ok === true ? read(fieldsOf(data)) : undefined;
  if (answer !== undefined) return { ok: true, data: answer };
  return { ok: false, error: typeof error === 'string' ? error : 'request_failed', status: 400 };
}

function ensureThread(path: string, subject: Record<string, string>) {
  const body = JSON.stringify({ ...subject, idempotencyKey: randomUuid() });
  return call<EnsuredThread>(path, { method: 'POST', body }, ({ threadId }) =>
    typeof threadId === 'string' ? { threadId } : undefined,
  );
}

/** Finds or creates the thread of an order. */
export function ensureOrderThread(orderId: string): Promise<MessageApiResult<EnsuredThread>> {
  return ensureThread('threads/order', { orderId });
}

/** Finds or creates the user's thread with a coach, outside any order. */
export function ensureConsultationThread(
  coachUserId: string,
): Promise<MessageApiResult<EnsuredThread>> {
  return ensureThread('threads/consultation', { coachUserId });
}
