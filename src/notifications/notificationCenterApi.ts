/*
 * Fetches pages of notifications and marks them as read, through one path with GET and PATCH. Raw
 * rows are turned into complete items here, so the list, the card and the routing need not check
 * field types again. Failures are returned unchanged as results, and a success always carries the
 * new unread count.
 */
import { type Fields, fieldsOf, recordsOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { ApiFailure, ApiResult } from '@/runtime/network/apiClient';
import { queryOf } from '@/runtime/network/webUrls';

import { authenticatedPushApi } from './push/authenticatedPushApi';

const PATH = '/api/mobile/account/notifications';

export const CRITICAL_PRIORITY = 2;

export interface NotificationItem {
  id: string;
  /** Shared by all notifications about the same subject, such as an order. */
  groupKey: string;
  eventCount: number;
  /**
   * Between 0 and 2, where 2 is critical.
   */
  priority: number;
  scenarioCode: string;
  title: string | null;
  body: string | null;
  payload: Fields;
  createdAt: string;
  /** Null while it is unread. */
  readAt: string | null;
}

/** The position after which the next page begins. */
type NotificationCursor = Pick<NotificationItem, 'priority' | 'createdAt' | 'id'>;

interface NotificationPage {
  items: NotificationItem[];
  unreadCount: number;
  nextCursor: NotificationCursor | null;
}

export type ReadResult = { ok: true; unreadCount: number } | ApiFailure;

/**
 * Anything that is not a number counts as 0 before the lower limit applies: with a limit of 1, '3'
 * gives 3 and 'high' gives 1.
 */
const atLeast = (least: number, value: unknown) => Math.max(least, Number(textOf(value)) || 0);
const onlyText = (value: unknown) => (typeof value === 'string' ? value : null);

/**
 * Reads both the server's next cursor and the matching part of a row. Without an id or a creation
 * time there is no position to continue from, so the result is null, which ends the list or drops
 * the row.
 */
function readCursor(row: Fields): NotificationCursor | null {
  const priority = Math.min(CRITICAL_PRIORITY, atLeast(0, row.priority));
  const cursor = { priority, createdAt: textOf(row.created_at), id: textOf(row.id) };
  return cursor.id && cursor.createdAt ? cursor : null;
}

/**
 * Returns a list of one or none, so that flatMap leaves out unusable rows. A row without a group
 * key gets one from its own id, such as notification:a, and so forms a group by itself.
 */
function readItem(row: Fields): NotificationItem[] {
  const cursor = readCursor(row);
  const groupKey = textOf(row.group_key ?? `notification:${textOf(row.id)}`);
  if (!cursor || !groupKey) return [];
  const item = {
    ...cursor,
    groupKey,
    eventCount: atLeast(1, row.event_count),
    scenarioCode: textOf(row.scenario_code),
    title: onlyText(row.title),
    body: onlyText(row.body),
    payload: Array.isArray(row.payload_json) ? {} : fieldsOf(row.payload_json),
    readAt: onlyText(row.read_at),
  };
  return [item];
}

export async function fetchNotificationPage(
  cursor: NotificationCursor | null,
  limit = 20,
  signal?: AbortSignal,
  /** The server writes the texts in this language. */
  locale?: Locale,
): Promise<ApiResult<NotificationPage>> {
  // The three cursor values belong together and are all undefined for the first page.
  const query = queryOf({
    limit,
    locale,
    beforePriority: cursor?.priority,
    beforeCreatedAt: cursor?.createdAt,
    beforeId: cursor?.id,
  });
  const result = await authenticatedPushApi(`${PATH}?${query}`, { signal });
  if (!result.ok) return result;
  const data = {
    items: recordsOf(result.data.items).flatMap(readItem),
    unreadCount: atLeast(0, result.data.unread_count),
    nextCursor: readCursor(fieldsOf(result.data.next_cursor)),
  };
  return { ok: true, data };
}

async function markRead(action: object): Promise<ReadResult> {
  const result = await authenticatedPushApi(PATH, {
    method: 'PATCH',
    body: action,
  });
  // This response names the count unreadCount, whereas a page names it unread_count.
  return result.ok ? { ok: true, unreadCount: atLeast(0, result.data.unreadCount) } : result;
}

export function markNotificationFlowRead(groupKey: string): Promise<ReadResult> {
  return markRead({ action: 'read_group', groupKey });
}

export function markAllNotificationsRead(): Promise<ReadResult> {
  return markRead({ action: 'read_all' });
}
