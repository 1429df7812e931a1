import type { MessageThreadPage, ThreadMessage } from '../messageTypes';

/** Stays the same from a text's first attempt to the server's copy of it. */
export const messageIdentity = ({ clientMessageId, id, createdAt }: ThreadMessage) =>
  clientMessageId || id || createdAt;

/** ISO times are in order as texts. */
const byTime = (a: ThreadMessage, b: ThreadMessage) =>
  Number(a.createdAt > b.createdAt) - Number(a.createdAt < b.createdAt);

/** What has not changed stays the same record, so that whatever shows it is not drawn again. */
const renewed = <Part>(known: Part | undefined, fresh: Part): Part =>
  known !== undefined && JSON.stringify(known) === JSON.stringify(fresh) ? known : fresh;

/** Oldest first; of two copies of a message the second list's holds. */
export function mergeMessagesByIdentity(
  first: readonly ThreadMessage[],
  second: readonly ThreadMessage[],
): ThreadMessage[] {
  const messages = new Map<string, ThreadMessage>();
  for (const message of [...first, ...second]) {
    const identity = messageIdentity(message);
    messages.set(identity, renewed(messages.get(identity), message));
  }
  return [...messages.values()].sort(byTime);
}

/**
 * The older messages stay, with their cursor, when the newest page begins among them. Otherwise
 * some may be missing in between, and only what came after the page is kept.
 */
export function withNewestPage(
  shown: MessageThreadPage | undefined,
  fetched: MessageThreadPage,
): MessageThreadPage {
  const messages = mergeMessagesByIdentity([], fetched.messages);
  const [oldest] = messages;
  const held = shown?.messages ?? [];
  const joins = oldest && held.some((one) => messageIdentity(one) === messageIdentity(oldest));
  const newestTime = messages.at(-1)?.createdAt ?? '';
  const kept = joins ? held : held.filter(({ createdAt }) => createdAt > newestTime);
  return {
    ...fetched,
    thread: renewed(shown?.thread, fetched.thread),
    orderContexts: renewed(shown?.orderContexts, fetched.orderContexts),
    config: renewed(shown?.config, fetched.config),
    messages: mergeMessagesByIdentity(kept, messages),
    nextBefore: joins && shown ? shown.nextBefore : fetched.nextBefore,
  };
}

export function withOlderPage(
  shown: MessageThreadPage,
  older: MessageThreadPage,
): MessageThreadPage {
  const messages = mergeMessagesByIdentity(older.messages, shown.messages);
  return { ...shown, messages, nextBefore: older.nextBefore };
}
