import { fieldsOf } from '@/domain/fields';
import { openTabPage, rootNavigationRef } from '@/navigation/rootNavigation';
import { push } from '@/platform/notifications/push';
import type { PushTap } from '@/platform/notifications/pushContract';

import { resolvePushNavigationPlan } from '../notificationRouting';
import { markPushNotificationRead } from './badgeSync';
import { isHandled, markHandled, takeOverTaps } from './handledTaps';

const RETRY_MS = 250;

export interface Recipient {
  readonly userId: string;
  readonly role: string | null;
}

let currentRecipient: Recipient | undefined;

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
  private readonly ready: Promise<void>;

  constructor(private readonly recipient: Recipient) {
    currentRecipient = recipient;
    this.ready = takeOverTaps(recipient.userId);
  }

  readonly open = (tap: PushTap | null): void => {
    if (tap) void this.ready.then(() => this.openOnce(tap));
  };

  private openOnce(tap: PushTap): void {
    if (currentRecipient !== this.recipient) return;
    // The device has stored the tap again, which would stop the next start of the app from
    // restoring its page.
    if (isHandled(tap)) return void forgetLastTap();
    clearTimeout(this.retry);
    if (!rootNavigationRef.isReady()) {
      this.retry = setTimeout(() => this.openOnce(tap), RETRY_MS);
      return;
    }
    markHandled(tap, this.recipient.userId);
    void forgetLastTap();
    openPushDestination(tap, this.recipient);
  }

  end(): void {
    clearTimeout(this.retry);
    if (currentRecipient === this.recipient) currentRecipient = undefined;
  }
}
