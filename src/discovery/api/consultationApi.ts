import { ensureConsultationThread } from '@/messaging/messagesApi';

import { searchError, type CoachSearchError } from './searchErrors';

type ConsultationResult = { ok: true; threadId: string } | { ok: false; error: CoachSearchError };

/**
 * Returns the thread in which the user can contact a coach. An error's message is the code from the
 * messaging service.
 */
export async function ensureCoachConsultationThread(coachId: string): Promise<ConsultationResult> {
  const result = await ensureConsultationThread(coachId);
  if (result.ok) return { ok: true, threadId: result.data.threadId };
  return { ok: false, error: searchError('query_failed', result.error) };
}
