import type { MessagesCatchUpSnapshot } from '../messageTypes';

export const MOST_REALTIME_THREADS = 8;

export interface MessageRealtimeRegistration {
  /** A later registration with the same key replaces the earlier one. */
  key: string;
  userId: string;
  role: string;
  /**
   * `inbox` receives changes of the user's threads, `thread` receives new messages in `threadIds`.
   * Both catch up when a thread of the user has changed.
   */
  domain: 'inbox' | 'thread';
  threadIds?: readonly string[] | undefined;
  /** Registrations of the same group share their catch-ups. Defaults to the key. */
  refreshGroup?: string | undefined;
  /** The registration with the highest priority runs the catch-up of its group. Defaults to 0. */
  refreshPriority?: number | undefined;
  onEvent: (payload: unknown) => void;
  /** Reloads what the listener shows. The result is passed to the whole group. */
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
