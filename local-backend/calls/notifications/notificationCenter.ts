/*
 * Lists the notifications of an account in groups, marks them as read and reports the unread
 * counts for the badge. The list is paged by a place made of priority, time and id, which the app
 * sends back as three query values. Each change answers with fresh counts, so the badge needs no
 * second request.
 */
import type { AddRoutes } from '../../backendContext';
import { inLanguage } from '../../core/languages';
import { refusal } from '../../core/Refusal';
import { iso, isoOrNull } from '../../core/time';
import { findUser } from '../../data/users';
import { type Call, jsonBody, requireAccount } from '../../hosted/call';
import { unreadMessageCount } from '../../rules/conversations';
import {
  byPlace,
  groupsOf,
  markRead,
  type Place,
  unreadNotifications,
} from '../../rules/notificationCenter';
import { respond } from '../responses';

const ROOT = '/api/mobile/account';
const MAX_PAGE_SIZE = 50;

/**
 * Used for both the items and the cursor, so the cursor has the same fields as the last item of
 * the page.
 */
const placeRow = ({ priority, createdAt, id }: Place) => ({
  id,
  priority,
  created_at: iso(createdAt),
});

function requestedPage(call: Call): { limit: number; before?: Place } {
  const { beforePriority, beforeCreatedAt = '', beforeId: id, ...query } = call.req.query();
  const limit = Number(query.limit ?? 20);
  // The negation also refuses NaN from a limit that is not a number. Unlike the message list, a
  // limit of 51 is an error and is not reduced to 50.
  if (!(limit >= 1 && limit <= MAX_PAGE_SIZE)) throw refusal(400, 'INVALID_LIMIT');
  // The id decides whether there is a cursor: without it, the other two values are ignored.
  if (!id) return { limit };
  const before = { id, priority: Number(beforePriority), createdAt: Date.parse(beforeCreatedAt) };
  // The sum is NaN if either part is, so one check covers a missing priority and an unreadable
  // date.
  if (Number.isNaN(before.priority + before.createdAt)) throw refusal(400, 'INVALID_CURSOR');
  return { limit, before };
}

/** An account's notifications, and the numbers of unread notifications and messages. */
export const notificationCenter: AddRoutes = ({ web, state }) => {
  const counts = (id: string) =>
    respond({
      unreadCount: unreadNotifications(state, id),
      messageUnreadCount: unreadMessageCount(state, id),
    });

  web.get(`${ROOT}/notifications`, (call) => {
    const { id } = requireAccount(call);
    const { limit, before } = requestedPage(call);
    const language = findUser(state, id)?.preferred_language;
    // Keeps only groups that sort after the cursor, so the last group of the previous page is not
    // repeated.
    const rest = groupsOf(state, id).filter((group) => !before || byPlace(before, group) < 0);
    const page = rest.slice(0, limit);
    // Set only if more groups follow. With 21 groups and a limit of 20 it is the 20th, and with 20
    // groups there is no cursor.
    const last = rest.length > limit ? page.at(-1) : undefined;
    return respond({
      items: page.map((group) => ({
        ...placeRow(group),
        group_key: group.groupKey,
        event_count: group.eventCount,
        scenario_code: group.scenario,
        title: inLanguage(language, group.title),
        body: inLanguage(language, group.body) || null,
        payload_json: group.payload,
        read_at: isoOrNull(group.readAt),
      })),
      unread_count: unreadNotifications(state, id),
      next_cursor: last ? placeRow(last) : null,
    });
  });

  web.patch(`${ROOT}/notifications`, async (call) => {
    const { id } = requireAccount(call);
    const { action, groupKey } = await jsonBody(call);
    const isAll = action === 'read_all';
    // Reading one group needs its key, while read_all ignores any key that is sent.
    if (!isAll && (action !== 'read_group' || !groupKey)) throw refusal(400, 'INVALID_ACTION');
    markRead(state, id, (notification) => isAll || notification.groupKey === groupKey);
    return counts(id);
  });

  web.get(`${ROOT}/notification-badge`, (call) => counts(requireAccount(call).id));

  web.post(`${ROOT}/notification-badge`, async (call) => {
    const { id } = requireAccount(call);
    const { notificationId } = await jsonBody(call);
    // Marks the single notification with this id, whereas the route above works on whole groups.
    // If none matches, the answer is still the current counts.
    markRead(state, id, (notification) => notification.id === notificationId);
    return counts(id);
  });
};
