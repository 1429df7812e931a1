import { refusal } from '../core/refusal';
import type { State } from '../core/state';
import {
  archivedConversations,
  blockedPeople,
  type ChatMessage,
  choiceKey,
  messages,
} from '../data/messages';
import { type MessageThread, messageThreads } from '../data/messageThreads';
import type { Side } from './orders/parties';

/** All threads of two people, as one of them sees them. */
export interface Conversation {
  viewerId: string;
  otherId: string;
  side: Side;
  /** The one it was asked for by. */
  thread: MessageThread;
  threads: MessageThread[];
  /** The oldest first. */
  messages: ChatMessage[];
}

const isBetweenTheSame = (a: MessageThread, b: MessageThread) =>
  a.studentId === b.studentId && a.coachId === b.coachId;

export function conversationOf(
  state: State,
  thread: MessageThread,
  viewerId: string,
): Conversation {
  const threads = messageThreads(state).filter((other) => isBetweenTheSame(thread, other));
  const ids = new Set(threads.map(({ id }) => id));
  const isStudent = thread.studentId === viewerId;
  return {
    viewerId,
    otherId: isStudent ? thread.coachId : thread.studentId,
    side: isStudent ? 'student' : 'coach',
    thread,
    threads,
    messages: messages(state).filter(({ threadId }) => ids.has(threadId)),
  };
}

export function threadsOf(state: State, accountId: string | undefined): MessageThread[] {
  return messageThreads(state).filter(
    ({ studentId, coachId }) => studentId === accountId || coachId === accountId,
  );
}

/** To anybody but its two people a thread does not exist. */
export function conversationSeenBy(
  state: State,
  accountId: string,
  threadId: unknown,
): Conversation {
  const thread = threadsOf(state, accountId).find(({ id }) => id === threadId);
  if (!thread) throw refusal(404, 'THREAD_NOT_FOUND');
  return conversationOf(state, thread, accountId);
}

/** The conversations that are not archived, each by its general thread or else its first one. */
export function inboxOf(state: State, accountId: string): Conversation[] {
  const own = threadsOf(state, accountId);
  const ranked = [
    ...own.filter(({ orderId }) => !orderId),
    ...own.filter(({ orderId }) => orderId),
  ];
  return ranked
    .filter((thread) => ranked.find((other) => isBetweenTheSame(thread, other)) === thread)
    .map((thread) => conversationOf(state, thread, accountId))
    .filter(({ otherId }) => !archivedConversations(state).has(choiceKey(accountId, otherId)));
}

export function canSend(state: State, { thread, viewerId, otherId }: Conversation): boolean {
  const keys = [choiceKey(viewerId, otherId), choiceKey(otherId, viewerId)];
  return !thread.isClosed && !keys.some((key) => blockedPeople(state).has(key));
}

export function unreadOf({ messages: all, otherId }: Conversation): ChatMessage[] {
  return all.filter(
    ({ senderId, readAt, recalledAt }) => senderId === otherId && !readAt && !recalledAt,
  );
}

/** The other one had the last word, and can be answered. */
export function needsReply(state: State, conversation: Conversation): boolean {
  const said = conversation.messages.filter(({ senderId, recalledAt }) => senderId && !recalledAt);
  return said.at(-1)?.senderId === conversation.otherId && canSend(state, conversation);
}

/** For the tab's badge and the coach's dashboard. */
export function unreadMessageCount(state: State, accountId: string): number {
  return inboxOf(state, accountId).flatMap(unreadOf).length;
}

/** How many conversations wait for the account's answer. */
export function needsReplyCount(state: State, accountId: string): number {
  return inboxOf(state, accountId).filter((conversation) => needsReply(state, conversation)).length;
}
