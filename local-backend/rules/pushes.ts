import { randomUUID } from 'node:crypto';

import type { State } from '../core/State';
import { pushConsents, pushDevices } from '../data/pushDevices';
import { type Push, relayPush } from '../hosted/pushRelay';

export function tokensOf(state: State, accountId: string): string[] {
  const own = [...pushDevices(state).values()].filter((device) => device.accountId === accountId);
  return own.map(({ token }) => token);
}

/** Sends a push to all devices of an account that has turned push notifications on. */
export function pushTo(state: State, accountId: string, push: Omit<Push, 'to' | 'id'>): void {
  if (!pushConsents(state).has(accountId)) return;
  for (const to of tokensOf(state, accountId)) relayPush(state, { ...push, to, id: randomUUID() });
}

/**
 * New messages are pushed, but are not listed in the notification center: the Messages tab shows
 * them.
 */
export function pushNewMessage(
  state: State,
  recipientId: string,
  { threadId, title, body }: { threadId: string; title: string; body: string },
): void {
  const data = { scenario: 'message.new', kind: 'message', thread_id: threadId };
  pushTo(state, recipientId, { title, body, channelId: 'messages-private-v1', data });
}
