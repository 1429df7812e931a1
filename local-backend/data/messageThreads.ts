import { records } from '../core/state';

export interface MessageThread {
  id: string;
  studentId: string;
  coachId: string;
  /** None for the thread in which the two talk outside any order. */
  orderId: string | null;
  createdAt: number;
}

export const messageThreads = records<MessageThread[]>(() => []);
