import type { Backend } from '../backendContext';
import { stableUuid } from '../core/stableUuid';
import { type MessageThread, messageThreads } from '../data/messageThreads';
import type { Change } from '../hosted/Live';

/** A thread as a row of its database table, which the live channels send. */
export const threadRow = ({ id, studentId, coachId, orderId }: MessageThread) => ({
  id,
  student_user_id: studentId,
  coach_user_id: coachId,
  order_id: orderId,
});

export function emitThreadChange(
  { live }: Backend,
  thread: MessageThread,
  type: Change['type'] = 'UPDATE',
) {
  live.emit({ table: 'conversation_threads', type, record: threadRow(thread) });
}

/**
 * Returns the thread of a learner and a coach, for an order or (without one) their general thread,
 * and creates it if necessary.
 */
export function ensureThread(
  backend: Backend,
  { studentId, coachId, orderId }: Pick<MessageThread, 'studentId' | 'coachId' | 'orderId'>,
): MessageThread {
  const { state } = backend;
  const id = stableUuid(`thread ${studentId} ${coachId} ${orderId}`);
  const known = messageThreads(state).find((thread) => thread.id === id);
  if (known) return known;
  const thread = { id, studentId, coachId, orderId, createdAt: state.now() };
  messageThreads(state).push(thread);
  emitThreadChange(backend, thread, 'INSERT');
  return thread;
}
