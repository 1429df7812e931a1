import { randomUUID } from 'node:crypto';

import type { Backend } from '../backendContext';
import { inLanguage } from '../core/languages';
import type { State } from '../core/State';
import { iso, isoOrNull } from '../core/time';
import { findCoach } from '../data/coaches/coaches';
import { portraitUrl } from '../data/coaches/coachFiles';
import { archivedConversations, type ChatMessage, choiceKey, messages } from '../data/messages';
import { type MessageThread, SUPPORT_TEAM } from '../data/messageThreads';
import { findUser } from '../data/users';
import { type Conversation, conversationOf, unreadOf } from './conversations';
import { pushNewMessage } from './pushes';
import { emitThreadChange } from './threads';

const DATE = /\d{4}[-./]\d{1,2}[-./]\d{1,2}|\d{1,2}[-./]\d{1,2}[-./]\d{4}/g;
const PHONE_NUMBER = /(?<![a-z\d])\d(?:[ ().-]{0,2}\d){8,}/i;
const LINK = /https?:\/\/|www\.|[a-z\d]\.(com|net|org|io|me|jp|cn|tw|example)\b/i;

/**
 * Whether a text contains a link or a phone number, by which people could continue outside the
 * platform. Dates and booking numbers are allowed.
 */
export function isRisky(content: string): boolean {
  const plain = content.normalize('NFKC');
  return PHONE_NUMBER.test(plain.replace(DATE, '/')) || LINK.test(plain);
}

/** A person's current name and picture; "—" for a deleted account. */
export function personOf(state: State, userId: string) {
  const coach = findCoach(state, userId);
  const user = findUser(state, userId);
  const name = userId === SUPPORT_TEAM.id ? SUPPORT_TEAM.name : coach?.name || user?.display_name;
  const avatarUrl = (coach && portraitUrl(coach)) || user?.avatar_url;
  return { userId, displayName: name || '—', avatarUrl: avatarUrl ?? '' };
}

function typeOf({ senderId, attachments }: ChatMessage) {
  if (!senderId) return 'system';
  return attachments.length > 0 ? 'image' : 'text';
}

/** A message as a row of its database table. The text of a recalled message is removed. */
export function messageRow(message: ChatMessage, language?: string) {
  const { content, recalledAt } = message;
  const text = typeof content === 'string' ? content : inLanguage(language, content);
  return {
    id: message.id,
    thread_id: message.threadId,
    sender_user_id: message.senderId,
    client_message_id: message.clientMessageId,
    message_type: typeOf(message),
    content: recalledAt ? '' : text,
    risk_check_status: 'passed',
    is_system_message: !message.senderId,
    read_at: isoOrNull(message.readAt),
    edited_at: null,
    recalled_at: isoOrNull(recalledAt),
    created_at: iso(message.createdAt),
  };
}

type NewMessage = Pick<ChatMessage, 'senderId' | 'content'> &
  Partial<Pick<ChatMessage, 'clientMessageId' | 'attachments'>>;

/** Stores a message, removes its conversation from both archives, and notifies both people. */
export function postMessage(
  backend: Backend,
  thread: MessageThread,
  newMessage: NewMessage,
): ChatMessage {
  const { state, live } = backend;
  const { senderId } = newMessage;
  const {
    viewerId,
    otherId,
    messages: earlier,
  } = conversationOf(state, thread, senderId ?? thread.studentId);
  const message: ChatMessage = {
    id: randomUUID(),
    threadId: thread.id,
    clientMessageId: null,
    attachments: [],
    ...newMessage,
    // Messages are sorted by time, so no two in a conversation may have the same time.
    createdAt: Math.max(state.now(), (earlier.at(-1)?.createdAt ?? 0) + 1),
  };
  messages(state).push(message);
  archivedConversations(state).delete(choiceKey(viewerId, otherId));
  archivedConversations(state).delete(choiceKey(otherId, viewerId));

  const row = messageRow(message);
  live.emit({ table: 'messages', type: 'INSERT', record: row });
  emitThreadChange(backend, thread);
  if (senderId) {
    const language = findUser(state, otherId)?.preferred_language;
    const body = row.content || inLanguage(language, ['Photo', '照片', '照片']);
    const title = personOf(state, senderId).displayName;
    pushNewMessage(state, otherId, { threadId: thread.id, title, body });
  }
  return message;
}

/** Marks the other person's messages in this thread as read. */
export function markRead(backend: Backend, conversation: Conversation): void {
  const { thread } = conversation;
  const unread = unreadOf(conversation).filter(({ threadId }) => threadId === thread.id);
  for (const message of unread) message.readAt = backend.state.now();
  if (unread.length > 0) emitThreadChange(backend, thread);
}
