import { stableUuid } from '../core/stableUuid';
import type { State } from '../core/state';
import { type MessageThread, messageThreads } from '../data/messageThreads';

/** Finds or creates the thread of a learner and a coach: for an order, or their general one. */
export function ensureThread(
  state: State,
  { studentId, coachId, orderId }: Pick<MessageThread, 'studentId' | 'coachId' | 'orderId'>,
): MessageThread {
  const id = stableUuid(`thread ${studentId} ${coachId} ${orderId}`);
  const known = messageThreads(state).find((thread) => thread.id === id);
  if (known) return known;
  const thread = { id, studentId, coachId, orderId, createdAt: state.now() };
  messageThreads(state).push(thread);
  return thread;
}
