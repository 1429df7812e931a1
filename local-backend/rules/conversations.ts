import { refusal } from '../core/Refusal';
import type { State } from '../core/State';
import {
  archivedConversations,
  blockedPeople,
  type ChatMessage,
  choiceKey,
  messages,
} from '../data/messages';
import { type MessageThread, messageThreads } from '../data/messageThreads';
import { type Order, orders, UNDER_WAY } from '../data/orders';
import type { Side } from './orders/parties';

/** All threads between two people, seen by one of them. */
export interface Conversation {
  viewerId: string;
  otherId: string;
  side: Side;
  /** The thread by which the conversation was opened. */
  thread: MessageThread;
  threads: MessageThread[];
  /** Oldest first. */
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

/**
 * Returns the conversation of a thread. For anybody but its two people the thread does not exist.
 */
export function conversationForViewer(
  state: State,
  accountId: string,
  threadId: unknown,
): Conversation {
  const thread = threadsOf(state, accountId).find(({ id }) => id === threadId);
  if (!thread) throw refusal(404, 'THREAD_NOT_FOUND');
  return conversationOf(state, thread, accountId);
}

/**
 * The conversations that the account has not archived. Each is represented by its general thread,
 * or else by its first one.
 */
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

/** The orders between two people, even if they have never written about them. */
export function bookingsBetween(
  state: State,
  { studentId, coachId }: Pick<MessageThread, 'studentId' | 'coachId'>,
): Order[] {
  return orders(state).filter(
    (order) =>
      order.learnerId === studentId && order.coachId === coachId && order.status !== 'draft',
  );
}

export const isOpenBooking = ({ status }: Order) => UNDER_WAY.includes(status);

/** Whether either of the two has blocked the other. They can then make no new bookings. */
export const isBlocked = (state: State, one: string, other: string) =>
  [choiceKey(one, other), choiceKey(other, one)].some((key) => blockedPeople(state).has(key));

/**
 * A block closes the conversation only when the two have no open booking, because they must be able
 * to find each other for a lesson.
 */
export function canSend(state: State, { thread, viewerId, otherId }: Conversation): boolean {
  if (thread.isClosed) return false;
  return !isBlocked(state, viewerId, otherId) || bookingsBetween(state, thread).some(isOpenBooking);
}

export function unreadOf({ messages: all, otherId }: Conversation): ChatMessage[] {
  return all.filter(
    ({ senderId, readAt, recalledAt }) => senderId === otherId && !readAt && !recalledAt,
  );
}

/** Whether the other person wrote the last message and a reply can be sent. */
export function needsReply(state: State, conversation: Conversation): boolean {
  const said = conversation.messages.filter(({ senderId, recalledAt }) => senderId && !recalledAt);
  return said.at(-1)?.senderId === conversation.otherId && canSend(state, conversation);
}

/** The number of unread messages, for the badge of the tab and the coach's dashboard. */
export function unreadMessageCount(state: State, accountId: string): number {
  return inboxOf(state, accountId).flatMap(unreadOf).length;
}

/** The number of conversations that need a reply from the account. */
export function needsReplyCount(state: State, accountId: string): number {
  return inboxOf(state, accountId).filter((conversation) => needsReply(state, conversation)).length;
}
