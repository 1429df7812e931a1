import { DAY_MS } from '@/domain/durations';
import { fieldsOf, textOf } from '@/domain/fields';
import { createBoundedTtlKeys } from '@/navigation/BoundedTtlKeys';
import { openTabPage, rootNavigationRef } from '@/navigation/rootNavigation';
import { push } from '@/platform/notifications/push';
import type { PushTap } from '@/platform/notifications/pushContract';

import { resolvePushNavigationPlan } from '../notificationRouting';
import { markPushNotificationRead } from './badgeSync';

const RETRY_MS = 250;

export interface Recipient {
  readonly userId: string;
  readonly role: string | null;
}

/** The tap that launches the app is reported twice: to the listener, and as the last tap. */
const handledTaps = createBoundedTtlKeys({ maxSize: 256, ttlMs: DAY_MS });
let currentRecipient: Recipient | undefined;

function responseReplayKey({ id, data }: PushTap, ownerId: string | undefined): string {
  const { notificationId, orderId, threadId, type } = fieldsOf(data);
  const parts = [ownerId, id, notificationId, orderId, threadId, type];
  // Uses JSON, since percent-encoding throws if a text was cut in the middle of a character.
  return JSON.stringify(parts.map((part) => textOf(part).slice(0, 160)));
}

export function forgetLastTap(): Promise<void> {
  return push.clearLastTap().catch(() => undefined);
}

function openPushDestination(tap: PushTap, { userId, role }: Recipient): void {
  void markPushNotificationRead(fieldsOf(tap.data).notificationId, userId);
  openTabPage(resolvePushNavigationPlan(tap.data, role, tap));
}

/**
 * Opens the page of each tap once, as soon as navigation is ready. If several taps are waiting,
 * opens only the last one. Opens none after `end` was called.
 */
export class TapOpener {
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly recipient: Recipient) {
    currentRecipient = recipient;
  }

  readonly open = (tap: PushTap | null): void => {
    if (!tap || currentRecipient !== this.recipient) return;
    const key = responseReplayKey(tap, this.recipient.userId);
    // The device has stored the tap again, which would stop the next start of the app from
    // restoring its page.
    if (handledTaps.has(key)) return void forgetLastTap();
    clearTimeout(this.retry);
    if (!rootNavigationRef.isReady()) {
      this.retry = setTimeout(() => this.open(tap), RETRY_MS);
      return;
    }
    handledTaps.add(key);
    void forgetLastTap();
    openPushDestination(tap, this.recipient);
  };

  end(): void {
    clearTimeout(this.retry);
    if (currentRecipient === this.recipient) currentRecipient = undefined;
  }
}

/** Whether a tapped notification is waiting to be opened. Never fails. */
export async function hasPendingPushNavigation(): Promise<boolean> {
  const tap = await push.lastTap().catch(() => null);
  return tap !== null && !handledTaps.has(responseReplayKey(tap, currentRecipient?.userId));
}
