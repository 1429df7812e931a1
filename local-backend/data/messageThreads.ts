import { records } from '../core/state';

export interface MessageThread {
  id: string;
  /** Asked outside any order. */
  type: 'consultation';
  studentId: string;
  coachId: string;
  createdAt: string;
}

export const messageThreads = records<MessageThread[]>(() => []);
