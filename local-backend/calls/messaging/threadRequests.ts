/*
 * Shared helpers for the messaging routes: the paths, the lookup of the requested conversation,
 * the page size and the parts of a thread that both the list and the page show.
 */
import { clamp } from '../../../src/domain/clamp';
import type { State } from '../../core/State';
import { SUPPORT_TEAM } from '../../data/messageThreads';
import { findOrder } from '../../data/orders';
import { type Call, requireAccount } from '../../hosted/call';
import { type Conversation, conversationForViewer } from '../../rules/conversations';
import { personOf } from '../../rules/messages';

export const ROOT = '/api/mobile/messages';
export const THREAD = `${ROOT}/threads/:threadId`;

export const requestedConversation = (state: State, call: Call) =>
  conversationForViewer(state, requireAccount(call).id, call.req.param('threadId'));

/**
 * A missing limit, a word or 0 gives the fallback. Other numbers are rounded down and forced into
 * the range: 2.7 becomes 2, -5 becomes 1 and 500 becomes 50.
 */
export function limitOf(call: Call, fallback: number): number {
  return clamp(Math.floor(Number(call.req.query('limit'))) || fallback, 1, 50);
}

export function threadHead(state: State, { thread, side, otherId }: Conversation) {
  // Matters only for a thread without an order, since an order takes precedence below.
  const general = thread.coachId === SUPPORT_TEAM.id ? 'support' : 'consultation';
  return {
    id: thread.id,
    threadType: thread.orderId ? 'order_chat' : general,
    viewerRole: side,
    counterpart: personOf(state, otherId),
  };
}

/** The orders that have a thread in this conversation. */
export function bookingsOf(state: State, { threads }: Conversation) {
  // The empty array makes flatMap drop threads for which no order is found, such as the general
  // one.
  return threads.flatMap(({ id: threadId, orderId }) => {
    const order = findOrder(state, orderId);
    return order ? { threadId, order } : [];
  });
}
