import type { JsonRecord } from '../core/json';
import type { InThreeLanguages } from '../core/languages';
import { records } from '../core/State';

export interface Notification {
  id: string;
  accountId: string;
  /** Notifications about the same order have the same key. */
  groupKey: string;
  /** 2 for critical notifications, otherwise 0. */
  priority: number;
  scenario: string;
  title: InThreeLanguages;
  body: InThreeLanguages;
  /** What the app needs to open the right page, such as `order_id`. */
  payload: JsonRecord;
  createdAt: number;
  readAt: number | undefined;
}

export const notifications = records<Notification[]>(() => []);
