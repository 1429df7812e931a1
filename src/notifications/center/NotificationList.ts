import type { Locale } from '@/i18n/locales';
import type { TabPage } from '@/navigation/routes';
import { inTime } from '@/runtime/network/abortSignals';
import { ObservableState } from '@/runtime/ObservableState';
import { type ListPage, PagedList } from '@/runtime/PagedList';

import { setNotificationBadge } from '../notificationBadgeStore';
import {
  fetchNotificationPage,
  markAllNotificationsRead,
  markNotificationFlowRead,
  type NotificationItem,
  type ReadResult,
} from '../notificationCenterApi';
import { resolvePushNavigationPlan } from '../notificationRouting';

/** On a bad connection, the user must not wait half a minute for the page that an item opens. */
const LONGEST_MARKING_MS = 2_000;

type FailedPage = 'first' | 'next';

/**
 * Returns the page that an item opens. Its own scenario and id take precedence over its payload.
 */
export function destinationOf(item: NotificationItem, role: string | null): TabPage {
  const payload = { ...item.payload, scenario: item.scenarioCode, notificationId: item.id };
  return resolvePushNavigationPlan(payload, role, item);
}

/**
 * The notifications of one user in the notification center. Each response also updates the count on
 * the bell.
 */
export class NotificationList {
  readonly pages = new PagedList<NotificationItem, ListPage<NotificationItem>, FailedPage>({
    idOf: ({ id }) => id,
    load: (cursor, signal) => this.loadPage(cursor, signal),
  });
  readonly marking = new ObservableState({ failed: false });
  /** How often entries were marked as read. */
  private marks = 0;

  constructor(
    private readonly userId: string,
    private readonly locale: Locale,
  ) {}

  readonly markAllRead = (): Promise<void> => this.mark(markAllNotificationsRead(), () => true);

  /** The server marks the item's whole group. Does not wait for a slow response. */
  async markRead({ id, groupKey, readAt }: NotificationItem): Promise<void> {
    if (readAt !== null) return;
    await inTime(null, LONGEST_MARKING_MS, () =>
      this.mark(markNotificationFlowRead(groupKey), (item) => item.id === id),
    );
  }

  private async loadPage(cursor: string | undefined, signal: AbortSignal) {
    if (!cursor) this.marking.change({ failed: false });
    const result = await this.fetchPage(cursor, signal);
    if (!result.ok) return { ok: false, error: cursor ? 'next' : 'first' } as const;
    const { items, unreadCount, nextCursor } = result.data;
    if (!signal.aborted) setNotificationBadge(this.userId, unreadCount);
    const data = { items, nextCursor: nextCursor && JSON.stringify(nextCursor) };
    return { ok: true, data } as const;
  }

  /** Repeats a request during which entries were marked: its response may still show them unread. */
  private async fetchPage(
    cursor: string | undefined,
    signal: AbortSignal,
  ): ReturnType<typeof fetchNotificationPage> {
    const { marks } = this;
    const after = cursor ? JSON.parse(cursor) : null;
    const result = await fetchNotificationPage(after, 20, signal, this.locale);
    return result.ok && marks !== this.marks ? this.fetchPage(cursor, signal) : result;
  }

  private async mark(request: Promise<ReadResult>, matches: (item: NotificationItem) => boolean) {
    const result = await request;
    this.marking.change({ failed: !result.ok });
    if (!result.ok) return;
    this.marks += 1;
    const readAt = new Date().toISOString();
    const items = this.pages.state
      .read()
      .items.map((item) => (item.readAt === null && matches(item) ? { ...item, readAt } : item));
    this.pages.state.change({ items });
    setNotificationBadge(this.userId, result.unreadCount);
  }
}
