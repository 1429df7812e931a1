import { fieldsOf, textOf } from '@/domain/fields';
import { push } from '@/platform/notifications/push';
import type { PushTap } from '@/platform/notifications/pushContract';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

interface TapRecord {
  /** The last user who could tap notifications on this phone. */
  userId: string;
  /** The keys of the last taps that were opened or dropped. */
  handled: readonly string[];
}

const MAX_KEPT = 32;

// Android reports the tap that opened a window again when it makes the window anew, even if the
// process has ended meanwhile and somebody else has signed in.
const stored = new StoredRecord({
  name: '@tarnova/push-taps/v1',
  read(record): TapRecord | undefined {
    const { userId, handled } = fieldsOf(record);
    if (typeof userId !== 'string' || !Array.isArray(handled)) return undefined;
    return { userId, handled: handled.filter((key) => typeof key === 'string') };
  },
});
const handledKeys = new Set<string>();

function keyOf({ id, data }: PushTap): string {
  const { notificationId, orderId, threadId, type } = fieldsOf(data);
  const parts = [id, notificationId, orderId, threadId, type];
  // Uses JSON, since percent-encoding throws if a text was cut in the middle of a character.
  return JSON.stringify(parts.map((part) => textOf(part).slice(0, 160)));
}

const waitingTap = () => push.lastTap().catch(() => null);

export const isHandled = (tap: PushTap): boolean => handledKeys.has(keyOf(tap));

export function markHandled(tap: PushTap, userId: string): void {
  handledKeys.add(keyOf(tap));
  void stored.write({ userId, handled: [...handledKeys].slice(-MAX_KEPT) });
}

/** Called when a user has signed in or the app has started. Drops a tap that was for somebody else. */
export async function takeOverTaps(userId: string): Promise<void> {
  const before = await stored.read();
  before?.handled.forEach((key) => handledKeys.add(key));
  if (before?.userId === userId) return;
  const tap = before && (await waitingTap());
  if (tap) markHandled(tap, userId);
  else await stored.write({ userId, handled: [...handledKeys].slice(-MAX_KEPT) });
}

/** Whether a tapped notification is waiting to be opened for this user. Never fails. */
export async function hasPendingPushNavigation(userId: string | null): Promise<boolean> {
  const tap = await waitingTap();
  if (!tap || isHandled(tap)) return false;
  const before = await stored.read();
  return !before || (before.userId === userId && !before.handled.includes(keyOf(tap)));
}
