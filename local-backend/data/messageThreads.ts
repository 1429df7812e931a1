import { records } from '../core/state';

export interface MessageThread {
  id: string;
  studentId: string;
  /** A coach, or our support team. */
  coachId: string;
  /** None for the thread in which the two talk outside any order. */
  orderId: string | null;
  createdAt: number;
  /** By our team: it can still be read. */
  isClosed?: boolean;
}

export const SUPPORT_TEAM = { id: '33333333-0000-4000-8000-0000000000aa', name: 'Tarnova Support' };

export const messageThreads = records<MessageThread[]>(() => []);
