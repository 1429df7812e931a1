import { reuseIfEqual } from '@/runtime/reuseIfEqual';

import type { MessageThreadPage, ThreadMessage } from '../messageTypes';

/** Identifies a message, from the first attempt to send it to the server's copy of it. */
export const messageIdentity = ({ clientMessageId, id, createdAt }: ThreadMessage) =>
  clientMessageId || id || createdAt;

/** ISO times can be compared as strings. */
const byTime = (a: ThreadMessage, b: ThreadMessage) =>
  Number(a.createdAt > b.createdAt) - Number(a.createdAt < b.createdAt);

/**
 * Returns the messages of both lists, oldest first. If both contain a message, uses the second
 * copy.
 */
export function mergeMessagesByIdentity(
  first: readonly ThreadMessage[],
  second: readonly ThreadMessage[],
): ThreadMessage[] {
  const messages = new Map<string, ThreadMessage>();
  for (const message of [...first, ...second]) {
    const identity = messageIdentity(message);
    messages.set(identity, reuseIfEqual(messages.get(identity), message));
  }
  return [...messages.values()].sort(byTime);
}

/** Whether no messages can be missing between a newer page and what is shown. */
export function overlaps(shown: MessageThreadPage | undefined, newer: MessageThreadPage): boolean {
  const [oldest] = mergeMessagesByIdentity([], newer.messages);
  const isOldest = (one: ThreadMessage) =>
    oldest !== undefined && messageIdentity(one) === messageIdentity(oldest);
  return Boolean(shown?.messages.some(isOldest));
}

/**
 * Keeps the older messages and their cursor if the newest page overlaps them. Otherwise messages
 * may be missing in between, and only those newer than the page are kept.
 */
export function withNewestPage(
  shown: MessageThreadPage | undefined,
  fetched: MessageThreadPage,
): MessageThreadPage {
  const messages = mergeMessagesByIdentity([], fetched.messages);
  const shownMessages = shown?.messages ?? [];
  const isContinuous = overlaps(shown, fetched);
  const newestTime = messages.at(-1)?.createdAt ?? '';
  const remaining = isContinuous
    ? shownMessages
    : shownMessages.filter(({ createdAt }) => createdAt > newestTime);
  return {
    ...fetched,
    thread: reuseIfEqual(shown?.thread, fetched.thread),
    orderContexts: reuseIfEqual(shown?.orderContexts, fetched.orderContexts),
    config: reuseIfEqual(shown?.config, fetched.config),
    messages: mergeMessagesByIdentity(remaining, messages),
    nextBefore: isContinuous && shown ? shown.nextBefore : fetched.nextBefore,
  };
}

export function withOlderPage(
  shown: MessageThreadPage,
  older: MessageThreadPage,
): MessageThreadPage {
  const messages = mergeMessagesByIdentity(older.messages, shown.messages);
  return { ...shown, messages, nextBefore: older.nextBefore };
}
