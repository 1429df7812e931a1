import type { JsonRecord } from '../core/json';
import type { InThreeLanguages } from '../core/languages';
import { records } from '../core/state';

export interface Notification {
  id: string;
  accountId: string;
  /** Those about one order share it. */
  groupKey: string;
  /** 2 is important. */
  priority: number;
  scenario: string;
  title: InThreeLanguages;
  body: InThreeLanguages;
  /** What a tap needs to find its page, such as `order_id`. */
  payload: JsonRecord;
  createdAt: number;
  readAt: number | undefined;
}

export const notifications = records<Notification[]>(() => []);
