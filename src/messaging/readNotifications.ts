import { fieldsOf } from '@/domain/fields';
import { normalizeMessageThreadResourceId } from '@/navigation/threadId';
import { push } from '@/platform/notifications/push';
import type { PushNotification } from '@/platform/notifications/pushContract';

import { fetchThreads } from './messagesApi';

/** The threads of the conversation on the screen whose messages have been read. */
const readOnScreen = new Set<string>();

async function dismiss(isRead: (threadId: string) => boolean): Promise<void> {
  const matches = ({ data }: PushNotification) => {
    const { scenario, kind, thread_id, threadId } = fieldsOf(data);
    const id = normalizeMessageThreadResourceId(thread_id ?? threadId);
    return (scenario === 'message.new' || kind === 'message') && isRead(id ?? '');
  };
  await push.dismiss((await push.shown()).filter(matches));
}

/**
 * Dismisses the notifications whose title is the sender's name, which is all that is known of those
 * that arrived while the app was not open. Others may have the same name, and new messages may have
 * arrived, so the server is asked first.
 */
async function dismissSentBy(name: string): Promise<void> {
  const sent = (await push.shown()).filter(({ title }) => title === name);
  if (sent.length === 0) return;
  const unread = await fetchThreads({ filter: 'unread', limit: 50 });
  if (!unread.ok || unread.data.items.some((one) => one.counterpart.displayName === name)) return;
  await push.dismiss(sent);
}

/** Dismisses the notifications of threads that have been read on the screen. */
export function dismissReadThreads(threadIds: readonly string[], sender: string): void {
  for (const id of threadIds) readOnScreen.add(id);
  dismiss((id) => threadIds.includes(id))
    .then(() => dismissSentBy(sender))
    .catch(() => undefined);
}

/** Called when the reader leaves the conversation or its end: its next messages will be unread. */
export const endReading = () => readOnScreen.clear();

/**
 * Dismisses the notifications that arrived after their message was read in the open conversation, or
 * all notifications of messages if none is unread.
 */
export function dismissLateNotifications(unreadMessages: number): void {
  if (unreadMessages === 0 || readOnScreen.size > 0) {
    dismiss((id) => unreadMessages === 0 || readOnScreen.has(id)).catch(() => undefined);
  }
}
