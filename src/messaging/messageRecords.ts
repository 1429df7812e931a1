// Reads what the server returns and what the device has stored, field by field. Records without an
// id are left out.
import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  oneOf,
  recordsOf,
  textOf,
  textOrNull,
  textsOf,
} from '@/domain/fields';

import type {
  Counterpart,
  MessageAttachment,
  MessageOrderContext,
  MessageThread,
  MessageThreadConfig,
  MessageThreadListPage,
  MessageThreadPage,
  MessageThreadSummary,
  PendingMessage,
  QuickReplyTemplate,
  ThreadMessage,
} from './messageTypes';

/** Used if the server names no limit, so that the composer still works. */
const FALLBACK_MAX_TEXT_LENGTH = 1_000;

const hasId = ({ id }: { id: string }) => id !== '';

function readCounterpart({ userId, displayName, avatarUrl }: Fields): Counterpart {
  return { userId: textOf(userId), displayName: textOf(displayName), avatarUrl: textOf(avatarUrl) };
}

const readThreadHead = (thread: Fields): Omit<MessageThread, 'status'> => ({
  id: textOf(thread.id),
  threadType: oneOf(['consultation', 'order_chat', 'support'], thread.threadType) ?? 'consultation',
  viewerRole: oneOf(['student', 'coach'], thread.viewerRole) ?? 'student',
  counterpart: readCounterpart(fieldsOf(thread.counterpart)),
});

export function readThreadSummaries(rows: unknown): MessageThreadSummary[] {
  const readRow = (row: Fields): MessageThreadSummary => ({
    ...readThreadHead(row),
    lastMessageAt: textOrNull(row.lastMessageAt),
    lastMessagePreview: textOf(row.lastMessagePreview),
    unread: row.unread === true,
    needsReply: row.needsReply === true,
    priority: oneOf(['normal', 'high'], row.priority) ?? 'normal',
    activeOrderCount: countOf(row.activeOrderCount),
    relatedOrderCount: countOf(row.relatedOrderCount),
  });
  return recordsOf(rows).map(readRow).filter(hasId);
}

export function readThreadListPage(page: Fields): MessageThreadListPage | undefined {
  if (!Array.isArray(page.items)) return undefined;
  return {
    items: readThreadSummaries(page.items),
    nextCursor: textOrNull(page.nextCursor),
    unreadCount: countOf(page.unreadCount),
  };
}

const readAttachment = (attachment: Fields): MessageAttachment => ({
  id: textOf(attachment.id),
  url: textOrNull(attachment.url),
  fileName: textOf(attachment.fileName),
  unavailableReason: textOrNull(attachment.unavailableReason),
});

const readMessage = (message: Fields): ThreadMessage => ({
  id: textOf(message.id),
  threadId: textOf(message.threadId),
  senderUserId: textOf(message.senderUserId),
  clientMessageId: textOrNull(message.clientMessageId),
  messageType: textOf(message.messageType),
  content: textOf(message.content),
  riskCheckStatus: textOf(message.riskCheckStatus),
  isSystemMessage: message.isSystemMessage === true,
  readAt: textOrNull(message.readAt),
  editedAt: textOrNull(message.editedAt),
  recalledAt: textOrNull(message.recalledAt),
  createdAt: textOf(message.createdAt),
  attachments: recordsOf(message.attachments).map(readAttachment),
  contextOrderId: textOrNull(message.contextOrderId),
});

/**
 * Reads the message of a live insert. The database row contains neither its attachments nor its
 * booking.
 */
export function readRealtimeMessage(payload: unknown): ThreadMessage | undefined {
  const row = fieldsOf(fieldsOf(payload).new);
  const message = readMessage({
    id: row.id,
    threadId: row.thread_id,
    senderUserId: row.sender_user_id,
    clientMessageId: row.client_message_id,
    messageType: row.message_type,
    content: row.content,
    riskCheckStatus: row.risk_check_status,
    isSystemMessage: row.is_system_message,
    readAt: row.read_at,
    editedAt: row.edited_at,
    recalledAt: row.recalled_at,
    createdAt: row.created_at,
  });
  return hasId(message) ? message : undefined;
}

function readOrderContexts(contexts: unknown, fallbackThreadId: string): MessageOrderContext[] {
  const readResort = ({ name_en, timezone }: Fields) => ({
    name_en: textOf(name_en),
    timezone: textOrNull(timezone),
  });
  const readContext = (context: Fields): MessageOrderContext => ({
    orderId: textOf(context.orderId),
    threadId: textOf(context.threadId) || fallbackThreadId,
    orderNo: textOrNull(context.orderNo),
    status: textOf(context.status),
    startAt: textOrNull(context.startAt),
    endAt: textOrNull(context.endAt),
    resort: readResort(fieldsOf(context.resort)),
  });
  return recordsOf(contexts)
    .map(readContext)
    .filter(({ orderId }) => orderId);
}

function readConfig(config: Fields): MessageThreadConfig {
  const features = fieldsOf(config.features);
  return {
    maxTextLength: numberOf(config.maxTextLength) ?? FALLBACK_MAX_TEXT_LENGTH,
    maxImagesPerMessage: countOf(config.maxImagesPerMessage),
    maxImageBytes: countOf(config.maxImageBytes),
    allowedImageMimeTypes: textsOf(config.allowedImageMimeTypes),
    features: {
      realtime: features.realtime === true,
      quickReplies: features.quickReplies === true,
      imageMessages: features.imageMessages === true,
    },
  };
}

export function readThreadPage(page: Fields): MessageThreadPage | undefined {
  const head = fieldsOf(page.thread);
  const thread = {
    ...readThreadHead(head),
    status: oneOf(['closed', 'active', 'muted', 'archived'], head.status) ?? 'closed',
  };
  if (!hasId(thread)) return undefined;
  const own = readOrderContexts([page.orderContext], thread.id);
  return {
    thread,
    messages: recordsOf(page.messages).map(readMessage).filter(hasId),
    nextBefore: textOrNull(page.nextBefore),
    relatedThreadIds: [...new Set([thread.id, ...textsOf(page.relatedThreadIds)])],
    generalThreadId: textOrNull(page.generalThreadId),
    orderContexts: Array.isArray(page.orderContexts)
      ? readOrderContexts(page.orderContexts, thread.id)
      : own,
    orderContext: own[0] ?? null,
    config: readConfig(fieldsOf(page.config)),
    permissions: { canSend: fieldsOf(page.permissions).canSend === true },
  };
}

export function readQuickReplies(items: unknown): QuickReplyTemplate[] {
  return recordsOf(items)
    .map(({ id, title, body }) => ({ id: textOf(id), title: textOf(title), body: textOf(body) }))
    .filter(({ title, body }) => title && body);
}

export function readPendingMessages(entries: unknown): PendingMessage[] {
  const readEntry = (entry: Fields): PendingMessage => ({
    threadId: textOf(entry.threadId),
    clientMessageId: textOf(entry.clientMessageId),
    content: textOf(entry.content),
    createdAt: textOf(entry.createdAt),
    attempts: 1,
    // A text that was being sent when the app ended is sent again, unless the conversation shows it.
    status: entry.status === 'queued' || entry.status === 'sending' ? 'queued' : 'failed',
  });
  return recordsOf(entries)
    .map(readEntry)
    .filter(({ clientMessageId, content }) => clientMessageId && content);
}
