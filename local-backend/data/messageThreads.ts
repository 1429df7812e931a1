import { records } from '../core/State';

export interface MessageThread {
  id: string;
  studentId: string;
  /** The id of a coach, or of the support team. */
  coachId: string;
  /** Missing for the general thread, which belongs to no order. */
  orderId: string | null;
  createdAt: number;
  /** Closed by the support team: it can be read, but nobody can write in it. */
  isClosed?: boolean;
}

export const SUPPORT_TEAM = { id: '33333333-0000-4000-8000-0000000000aa', name: 'Tarnova Support' };

export const messageThreads = records<MessageThread[]>(() => []);
