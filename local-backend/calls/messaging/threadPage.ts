/*
 * Returns what the app needs to show a conversation: its head, a page of messages, the related
 * orders, the limits and whether the viewer may send. The conversation joins the messages of
 * several threads, so each message also names the order it was written for. Messages are paged
 * backwards from the newest by message id.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { iso } from '../../core/time';
import { type ChatMessage, MESSAGE_LIMITS } from '../../data/messages';
import { endOf, startOf } from '../../data/orders';
import type { Files } from '../../hosted/Files';
import { canSend } from '../../rules/conversations';
import { messageRow } from '../../rules/messages';
import { respond } from '../responses';
import { bookingsOf, limitOf, requestedConversation, THREAD, threadHead } from './threadRequests';

const FEATURES = { realtime: true, quickReplies: true, imageMessages: true };

/**
 * Turns "message_type" into "messageType", as rows use the names of the database columns.
 */
const camelCase = (name: string) =>
  name.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());

function messageView(files: Files, message: ChatMessage, locale: string | undefined) {
  const fields = Object.entries(messageRow(message, locale));
  // A recalled message stays in the page but shows no photos, so no URL is made for them.
  const attachments = message.recalledAt ? [] : message.attachments;
  // The attachments stand after the spread, so they win over a row field of the same name. A photo
  // under review gets a reason in place of a URL.
  return {
    ...Object.fromEntries(fields.map(([name, value]) => [camelCase(name), value])),
    attachments: attachments.map(({ storagePath, fileName, isUnderReview }, index) => ({
      id: `${message.id}-${index}`,
      fileName,
      ...(isUnderReview
        ? { unavailableReason: 'security_review' }
        : { url: files.readUrl(storagePath) }),
    })),
  };
}

/** Returns a page of messages. It includes the messages of all threads between the two people. */
export const threadPage: AddRoutes = ({ web, state, files }) => {
  web.get(THREAD, (call) => {
    const conversation = requestedConversation(state, call);
    const { thread, threads, messages } = conversation;
    const { before, locale } = call.req.query();
    // The given message is not part of the page. With 70 messages and a limit of 30, the first
    // page is 40 to 69 and nextBefore is the id of message 40. The next page is then 10 to 39, and
    // the last is 0 to 9 with null.
    const end = before ? messages.findIndex(({ id }) => id === before) : messages.length;
    // findIndex gives -1 for an id that is not in this conversation.
    if (end < 0) throw refusal(400, 'INVALID_CURSOR');
    const start = Math.max(0, end - limitOf(call, 30));
    const orderContexts = bookingsOf(state, conversation).map(({ threadId, order }) => ({
      orderId: order.id,
      threadId,
      orderNo: order.number,
      status: order.status,
      startAt: iso(startOf(order)),
      endAt: iso(endOf(order)),
      resort: order.resort,
    }));
    // The order of a message is found through its thread and is null in the general thread.
    // orderContext belongs to the requested thread only, while orderContexts covers all threads.
    return respond({
      thread: { ...threadHead(state, conversation), status: thread.isClosed ? 'closed' : 'active' },
      messages: messages.slice(start, end).map((message) => ({
        ...messageView(files, message, locale),
        contextOrderId: threads.find(({ id }) => id === message.threadId)?.orderId ?? null,
      })),
      nextBefore: start > 0 ? messages[start]?.id : null,
      relatedThreadIds: threads.map(({ id }) => id),
      generalThreadId: threads.find(({ orderId }) => !orderId)?.id,
      orderContexts,
      orderContext: orderContexts.find(({ threadId }) => threadId === thread.id) ?? null,
      config: { ...MESSAGE_LIMITS, features: FEATURES },
      permissions: { canSend: canSend(state, conversation) },
    });
  });
};
