import type { MessagesCatchUpSnapshot } from '../messageTypes';

export const MOST_REALTIME_THREADS = 8;

export interface MessageRealtimeRegistration {
  /** A later registration with the same key replaces the earlier one. */
  key: string;
  userId: string;
  role: string;
  /**
   * `inbox` hears of changes of the user's threads, `thread` of new messages in `threadIds`. Both
   * catch up when a thread of the user has changed.
   */
  domain: 'inbox' | 'thread';
  threadIds?: readonly string[] | undefined;
  /** Those of one group share their catch-ups; the key by default. */
  refreshGroup?: string | undefined;
  /** The highest of a group runs its catch-up; 0 by default. */
  refreshPriority?: number | undefined;
  onEvent: (payload: unknown) => void;
  /** Reloads what the listener shows. What it yields goes to the whole group. */
  onCatchUp: () => Promise<MessagesCatchUpSnapshot | undefined | void>;
  onSnapshot?: ((snapshot: MessagesCatchUpSnapshot) => void) | undefined;
  onConnectionChange?: ((connected: boolean) => void) | undefined;
}

export interface Timers {
  setTimer: (callback: () => void, delayMs: number) => ReturnType<typeof setTimeout>;
  clearTimer: (timer: ReturnType<typeof setTimeout>) => void;
}

export function refreshGroup({ refreshGroup: group, key }: MessageRealtimeRegistration): string {
  return group ?? key;
}

export const distinctIds = (ids: readonly string[]) => [...new Set(ids.filter(Boolean))];
