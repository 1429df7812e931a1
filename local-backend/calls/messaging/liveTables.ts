/*
 * Registers the two messaging tables for live changes, each with a function that lists its rows
 * and a check of who may read a row. Both checks rest on the same ownership test, which looks for
 * the thread among those of the account.
 */
import type { AddRoutes } from '../../backendContext';
import { messages } from '../../data/messages';
import { messageThreads } from '../../data/messageThreads';
import { threadsOf } from '../../rules/conversations';
import { messageRow } from '../../rules/messages';
import { threadRow } from '../../rules/threads';

/**
 * Makes threads and messages readable for their two people only, whatever a live channel subscribes
 * to.
 */
export const liveTables: AddRoutes = ({ state, tables }) => {
  const isOwn = (threadId: unknown, accountId: string | undefined) =>
    threadsOf(state, accountId).some(({ id }) => id === threadId);

  tables.set('conversation_threads', {
    rows: () => messageThreads(state).map(threadRow),
    mayRead: (row, accountId) => isOwn(row.id, accountId),
  });
  tables.set('messages', {
    rows: () => messages(state).map((message) => messageRow(message)),
    // A message is judged by the thread it belongs to, not by its own id.
    mayRead: (row, accountId) => isOwn(row.thread_id, accountId),
  });
};
