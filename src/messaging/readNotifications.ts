import { fieldsOf } from '@/domain/fields';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { push } from '@/platform/notifications/push';

/** The threads of the conversation on the screen whose messages have been read. */
const readOnScreen = new Set<string>();

function dismiss(isRead: (threadId: string) => boolean): void {
  const matches = (data: unknown) => {
    const { scenario, kind, thread_id, threadId } = fieldsOf(data);
    const id = normalizeMessageThreadResourceId(thread_id ?? threadId);
    return (scenario === 'message.new' || kind === 'message') && isRead(id ?? '');
  };
  push.dismiss(matches).catch(() => undefined);
}

/** Dismisses the notifications of threads that have been read on the screen. */
export function dismissReadThreads(threadIds: readonly string[]): void {
  for (const id of threadIds) readOnScreen.add(id);
  dismiss((id) => threadIds.includes(id));
}

/** Called when the conversation leaves the screen: its next messages will be unread. */
export const endReading = () => readOnScreen.clear();

/**
 * Dismisses the notifications that arrived after their message was read in the open conversation, or
 * all notifications of messages if none is unread.
 */
export function dismissLateNotifications(unreadMessages: number): void {
  if (unreadMessages === 0 || readOnScreen.size > 0) {
    dismiss((id) => unreadMessages === 0 || readOnScreen.has(id));
  }
}
