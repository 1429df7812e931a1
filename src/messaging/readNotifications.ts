import { fieldsOf } from '@/domain/fields';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { push } from '@/platform/notifications/push';

/**
 * Dismisses the notifications of messages that have been read: all of them, or those of the given
 * threads.
 */
export function dismissMessageNotifications(threadIds?: readonly string[]): void {
  const isRead = (data: unknown) => {
    const { scenario, kind, thread_id, threadId } = fieldsOf(data);
    const id = normalizeMessageThreadResourceId(thread_id ?? threadId);
    const isMessage = scenario === 'message.new' || kind === 'message';
    return isMessage && (!threadIds || threadIds.includes(id ?? ''));
  };
  push.dismiss(isRead).catch(() => undefined);
}
