import type { RealtimeChannel } from '@supabase/supabase-js';

import { getSupabase } from '@/runtime/backend/supabaseClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { MessageRealtimeOwner } from './realtime/MessageRealtimeOwner';
import { distinctIds, MOST_REALTIME_THREADS } from './realtime/registration';

export const messageRealtime = new MessageRealtimeOwner<RealtimeChannel>({
  // The backend client can be replaced, so each channel is created by the current client and
  // removed by the client that created it.
  createChannel: (name) => getSupabase().channel(name),
  removeChannel: (channel) => channel.socket.removeChannel(channel),
  setTimer: (callback, delayMs) => setTimeout(callback, delayMs),
  clearTimer: (timer) => clearTimeout(timer),
  random: Math.random,
  subscribeLifecycle: (key, listener) => mobileNetworkRuntime.subscribeLifecycle(key, listener),
  initialForeground: () => mobileNetworkRuntime.snapshot().foreground,
});

/** Only coaches and learners get live updates of their messages. */
export function hasLiveMessages(role: string | null | undefined) {
  return role === 'coach' || role === 'student_parent';
}

/**
 * Returns the threads to listen to, the active one first. Returns none if the active thread is not
 * among the related ones.
 */
export function selectBoundedRealtimeThreadIds(
  activeThreadId: string,
  relatedThreadIds: readonly string[],
): string[] {
  const related = distinctIds(relatedThreadIds);
  if (!related.includes(activeThreadId)) return [];
  const others = related.filter((id) => id !== activeThreadId).sort();
  return [activeThreadId, ...others].slice(0, MOST_REALTIME_THREADS);
}
