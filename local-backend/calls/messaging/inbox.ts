/*
 * Serves the conversation list of an account and marks several conversations as read at once. For
 * the list, each conversation becomes an entry with the row to return, the text to search and a
 * place for sorting. Filter, search and cursor then narrow the entries before a page is cut. Both
 * routes also return the unread total of the whole account, whatever the filter or page.
 */
import { textsOf } from '../../../src/domain/fields';
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { isoOrNull } from '../../core/time';
import type { ChatMessage } from '../../data/messages';
import { jsonBody, requireAccount } from '../../hosted/call';
import {
  bookingsBetween,
  type Conversation,
  conversationForViewer,
  inboxOf,
  isOpenBooking,
  needsReply,
  unreadMessageCount,
  unreadOf,
} from '../../rules/conversations';
import { markRead, messageRow } from '../../rules/messages';
import { respond } from '../responses';
import { limitOf, ROOT, threadHead } from './threadRequests';

function previewOf(message: ChatMessage): string {
  // This check comes first, so that the content of a recalled message does not show up in the
  // list.
  if (message.recalledAt) return 'message.recalled';
  const { message_type: type, content } = messageRow(message);
  // Other types give a key instead of a text: a type of "image" becomes "message.image".
  return type === 'text' ? content : `message.${type}`;
}

function entryOf(state: State, conversation: Conversation) {
  // Undefined in a thread without messages. The row then has an empty preview, and the place falls
  // back to the creation time of the thread.
  const last = conversation.messages.at(-1);
  const bookings = bookingsBetween(state, conversation.thread);
  const activeOrderCount = bookings.filter(isOpenBooking).length;
  const isAwaited = needsReply(state, conversation);
  const row = {
    ...threadHead(state, conversation),
    lastMessageAt: isoOrNull(last?.createdAt),
    lastMessagePreview: last ? previewOf(last) : '',
    unread: unreadOf(conversation).length > 0,
    needsReply: isAwaited,
    priority: isAwaited && activeOrderCount > 0 ? 'high' : 'normal',
    activeOrderCount,
    relatedOrderCount: bookings.length,
  };
  return {
    row,
    /**
     * The sort key, which is also the cursor. If a conversation moves up meanwhile, later pages do
     * not repeat it.
     */
    place: `${last?.createdAt ?? conversation.thread.createdAt}_${row.id}`,
    words: [row.counterpart.displayName, ...bookings.map(({ number }) => number)].join(' '),
  };
}

type Row = ReturnType<typeof entryOf>['row'];

/**
 * The order filter looks at bookings between the two people, so it can also match a general
 * thread. A name that is not in this map is refused with a 400.
 */
const FILTERS = new Map<string, (row: Row) => boolean>([
  ['all', () => true],
  ['unread', ({ unread }) => unread],
  ['needs_reply', (row) => row.needsReply],
  ['order', ({ relatedOrderCount }) => relatedOrderCount > 0],
  ['consultation', ({ threadType }) => threadType === 'consultation'],
  ['support', ({ threadType }) => threadType === 'support'],
]);

/**
 * The list of conversations, with a search by name or booking number, and the number of unread
 * messages.
 */
export const inbox: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.get(`${ROOT}/threads`, (call) => {
    const { id } = requireAccount(call);
    const { filter = 'all', query = '', cursor } = call.req.query();
    const passes = FILTERS.get(filter);
    if (!passes) throw refusal(400, 'INVALID_FILTER');
    // Places compare as text, newest first, and the row id separates conversations with the same
    // time. The cursor is exclusive: only places below it remain.
    const found = inboxOf(state, id)
      .map((conversation) => entryOf(state, conversation))
      .filter(({ row, words }) => passes(row) && words.toLowerCase().includes(query.toLowerCase()))
      .filter(({ place }) => !cursor || place < cursor)
      .sort((a, b) => (a.place < b.place ? 1 : -1));
    // With 26 entries and a limit of 25, the cursor is the place of the 25th row. With exactly 25
    // entries it is null, so the app does not request an empty page.
    const page = found.slice(0, limitOf(call, 25));
    return respond({
      items: page.map(({ row }) => row),
      nextCursor: found.length > page.length ? page.at(-1)?.place : null,
      unreadCount: unreadMessageCount(state, id),
    });
  });

  web.post(`${ROOT}/threads/read-batch`, async (call) => {
    const { id } = requireAccount(call);
    const threadIds = textsOf((await jsonBody(call)).threadIds);
    // All ids are resolved before the first one is marked, so a refusal for one thread leaves the
    // whole batch unread.
    const conversations = threadIds.map((threadId) => conversationForViewer(state, id, threadId));
    for (const conversation of conversations) markRead(backend, conversation);
    return respond({ unreadCount: unreadMessageCount(state, id) });
  });
};
