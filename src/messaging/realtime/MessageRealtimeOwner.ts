/*
 * Turns the current registrations into one channel of table subscriptions, and what that channel
 * reports into events, connection reports and catch-ups. New and ended registrations, foreground
 * changes and the reconnect timer all lead to `requestRebuild`, which removes the old channel
 * before it creates the next. The callbacks of a channel carry the generation it was built in and
 * do nothing once that is outdated. A failure starts a growing wait, which begins anew when the
 * tables are subscribed. When a group reloads is left to `RefreshGroups`.
 */
import { fieldsOf } from '@/domain/fields';
import { notifyListeners } from '@/runtime/network/notifyListeners';

import { RefreshGroups } from './RefreshGroups';
import {
  distinctIds,
  type MessageRealtimeRegistration,
  MOST_REALTIME_THREADS,
  refreshGroup,
  type Timers,
} from './registration';

const FIRST_RECONNECT_MS = 300;
const LONGEST_RECONNECT_MS = 8_000;
const FAILED_STATUSES = ['CHANNEL_ERROR', 'TIMED_OUT', 'CLOSED'];

export interface TableChanges {
  event: '*' | 'INSERT';
  schema: 'public';
  table: string;
  filter: string;
}

/** The part of the backend client's channel that is used here. */
export interface LiveChannel {
  on(
    kind: 'postgres_changes',
    changes: TableChanges,
    listener: (payload: unknown) => void,
  ): unknown;
  on(kind: 'system', options: object, listener: (payload: unknown) => void): unknown;
  subscribe(listener: (status: string) => void): unknown;
}

interface MessageRealtimeDependencies<Channel> extends Timers {
  createChannel: (name: string) => Channel;
  removeChannel: (channel: Channel) => Promise<unknown>;
  random: () => number;
  subscribeLifecycle: (key: string, listener: (foreground: boolean) => void) => () => void;
  initialForeground: () => boolean;
}

/**
 * Keeps one live channel for all listeners to the user's messages while the app is in the
 * foreground. Each change increases the generation, and events of an older generation are ignored.
 */
export class MessageRealtimeOwner<Channel extends LiveChannel> {
  private channel: Channel | undefined;
  private identity: string | undefined;
  private lifecycleUnsubscribe: (() => void) | undefined;
  private rebuildRequested = false;
  private rebuilding = false;
  /**
   * While this is set, a further failure schedules nothing, because the timer will rebuild the
   * channel anyway.
   */
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined;
  private reconnectAttempt = 0;
  private reconnectCatchUpPending = false;
  private generation = 0;
  private foreground: boolean;
  /**
   * `RefreshGroups` reads this same map, so it is changed in place and not replaced by a new one.
   */
  private readonly registrations = new Map<string, MessageRealtimeRegistration>();
  private readonly groups: RefreshGroups;

  constructor(private readonly dependencies: MessageRealtimeDependencies<Channel>) {
    this.foreground = dependencies.initialForeground();
    this.groups = new RefreshGroups({
      ...dependencies,
      registrations: this.registrations,
      isForeground: () => this.foreground,
    });
  }

  subscribe(request: MessageRealtimeRegistration): () => void {
    const threadIds = distinctIds(request.threadIds ?? []).slice(0, MOST_REALTIME_THREADS);
    const registration = { ...request, threadIds };
    const { key, userId, role } = registration;
    const identity = `${userId}:${role}`;
    // Silences the current channel at once, before it is removed. Changes missed until the next
    // one is ready are made up for by the catch-up that follows the table subscription.
    this.generation += 1;
    if (this.identity && this.identity !== identity) this.clearRegistrationsForIdentityChange();
    this.identity = identity;

    const replaced = this.registrations.get(key);
    this.registrations.set(key, registration);
    this.groups.ensureRefreshState(refreshGroup(registration));
    // Checked after the map holds the new registration, so a replacement within the same group
    // keeps its state and its open window.
    if (replaced) this.groups.removeRefreshStateIfUnused(refreshGroup(replaced));
    this.ensureLifecycle();
    this.requestRebuild();
    return () => this.unsubscribe(registration);
  }

  private unsubscribe(registration: MessageRealtimeRegistration): void {
    // `subscribe` makes a new object on each call, so the end function of a replaced registration
    // does nothing here, nor does a second call of the same one.
    if (this.registrations.get(registration.key) !== registration) return;
    this.generation += 1;
    this.registrations.delete(registration.key);
    this.groups.removeRefreshStateIfUnused(refreshGroup(registration));
    if (this.registrations.size === 0) {
      this.identity = undefined;
      this.forgetFailures();
      this.lifecycleUnsubscribe?.();
      this.lifecycleUnsubscribe = undefined;
    }
    this.requestRebuild();
  }

  private clearRegistrationsForIdentityChange(): void {
    this.registrations.clear();
    this.groups.clearRefreshStates();
    this.forgetFailures();
  }

  private ensureLifecycle(): void {
    if (this.lifecycleUnsubscribe) return;
    const { initialForeground, subscribeLifecycle } = this.dependencies;
    // The app may have entered or left the foreground while there were no listeners.
    this.foreground = initialForeground();
    this.lifecycleUnsubscribe = subscribeLifecycle('messages:realtime-owner', (foreground) => {
      if (foreground === this.foreground) return;
      this.generation += 1;
      this.foreground = foreground;
      // Leaves the attempt count as it is, so failures after the return go on with the longer
      // waits.
      this.clearReconnect();
      if (foreground) this.reconnectCatchUpPending = true;
      else this.groups.closeWindows();
      this.requestRebuild();
    });
  }

  private requestRebuild(): void {
    this.rebuildRequested = true;
    if (!this.rebuilding) void this.rebuildWhileRequested();
  }

  private async rebuildWhileRequested(): Promise<void> {
    this.rebuilding = true;
    try {
      // When one screen replaces another, the two changes need only one new channel.
      await Promise.resolve();
      while (this.rebuildRequested) {
        // Cleared before the rebuild, so that a request made while it awaits causes another pass.
        this.rebuildRequested = false;
        await this.rebuild();
      }
    } finally {
      this.rebuilding = false;
      // If a rebuild throws, the loop ends although a newer request may be flagged. That request
      // gets a new run here.
      if (this.rebuildRequested) this.requestRebuild();
    }
  }

  private async rebuild(): Promise<void> {
    const { createChannel, removeChannel } = this.dependencies;
    const old = this.channel;
    this.channel = undefined;
    // Raised before the removal, so that whatever the old channel reports while it is being closed
    // is not taken for a failure.
    this.generation += 1;
    const { generation } = this;
    if (old) await removeChannel(old);
    // During the removal a registration may have changed or the app may have left the foreground.
    // Each of these has requested another rebuild, so this one can stop. It also stops here when
    // the last registration has ended and there is no identity.
    if (!this.isLive(generation) || !this.identity) return;

    const channel = createChannel(`mobile-message-owner-${this.identity}-${generation}`);
    this.listenToThreadChanges(channel, generation);
    this.listenToMessages(channel, generation);
    channel.on('system', {}, (payload) => this.handleSystemMessage(generation, payload));
    channel.subscribe((status) => this.handleStatus(generation, status));
    // If a failure was reported before `subscribe` returned, the generation has moved on and the
    // reconnect timer is running. The channel is then removed here, as the next rebuild would not
    // find it in `this.channel`.
    if (this.isLive(generation)) this.channel = channel;
    else await removeChannel(channel);
  }

  /** A changed thread may also belong to an open conversation, so all registrations catch up. */
  private listenToThreadChanges(channel: Channel, generation: number): void {
    // The list can be taken once per channel, because a change of the registrations raises the
    // generation and leads to a new channel. All entries share one user and role, so the first
    // supplies the filter for all.
    const all = [...this.registrations.values()];
    const [first] = all;
    if (!first) return;
    const column = first.role === 'coach' ? 'coach_user_id' : 'student_user_id';
    const filter = `${column}=eq.${first.userId}`;
    const inboxes = all.filter(({ domain }) => domain === 'inbox');
    channel.on(
      'postgres_changes',
      { event: '*', schema: 'public', table: 'conversation_threads', filter },
      (payload) => this.dispatchEvent(generation, payload, inboxes, all),
    );
  }

  private listenToMessages(channel: Channel, generation: number): void {
    for (const registration of this.registrations.values()) {
      if (registration.domain !== 'thread') continue;
      for (const id of registration.threadIds ?? []) {
        channel.on(
          'postgres_changes',
          { event: 'INSERT', schema: 'public', table: 'messages', filter: `thread_id=eq.${id}` },
          (payload) => this.dispatchEvent(generation, payload, [registration]),
        );
      }
    }
  }

  private dispatchEvent(
    generation: number,
    payload: unknown,
    to: MessageRealtimeRegistration[],
    catchingUp = to,
  ): void {
    if (!this.isLive(generation)) return;
    notifyListeners(
      to.map(({ onEvent }) => onEvent),
      payload,
    );
    // Each group is scheduled once per event. If two members of a group each scheduled it, the
    // second call would find the window just opened by the first and queue a needless reload.
    for (const group of new Set(catchingUp.map(refreshGroup))) this.groups.scheduleCatchUp(group);
  }

  /**
   * `SUBSCRIBED` does not reset the attempt count. Otherwise a channel that is joined but fails to
   * subscribe to its tables would be retried after about 300 ms every time.
   */
  private handleStatus(generation: number, status: string): void {
    if (!this.isLive(generation)) return;
    if (status === 'SUBSCRIBED') {
      // Shows missed messages at once. Another catch-up follows when the service reports table
      // changes.
      if (this.reconnectCatchUpPending) this.groups.catchUpAll();
      this.reconnectCatchUpPending = false;
    } else if (FAILED_STATUSES.includes(status) && this.reconnectTimer === undefined) {
      // Makes the failed channel outdated, so a `CLOSED` that follows its `CHANNEL_ERROR` is not
      // counted as a second failure.
      this.generation += 1;
      this.reconnectCatchUpPending = true;
      this.reportConnection(false);
      this.scheduleReconnect();
    }
  }

  /**
   * The service joins a channel at once, but subscribes to the table changes only some seconds
   * later, and then sends this message. It does not report earlier changes, so all listeners catch
   * up.
   */
  private handleSystemMessage(generation: number, payload: unknown): void {
    const { extension, status } = fieldsOf(payload);
    if (extension !== 'postgres_changes' || !this.isLive(generation)) return;
    if (status !== 'ok') return this.handleStatus(generation, 'CHANNEL_ERROR');
    this.forgetFailures();
    this.reportConnection(true);
    // If the reload started at `SUBSCRIBED` is still running, this one is queued behind it.
    this.groups.catchUpAll();
  }

  /**
   * The wait doubles from 300 ms: the fifth failure gives 4,800, and the sixth would give 9,600
   * but is cut to 8,000. The random factor from 0.75 to 1.25 is applied after the cut, so the
   * first wait is 225 to 375 ms and the longest can reach 10,000.
   */
  private scheduleReconnect(): void {
    const { random, setTimer } = this.dependencies;
    const wait = Math.min(LONGEST_RECONNECT_MS, FIRST_RECONNECT_MS * 2 ** this.reconnectAttempt);
    this.reconnectAttempt += 1;
    this.reconnectTimer = setTimer(
      () => {
        // Has to be cleared before the rebuild, or a failure of the new channel would be ignored.
        this.reconnectTimer = undefined;
        this.requestRebuild();
      },
      Math.round(wait * (0.75 + 0.5 * random())),
    );
  }

  private reportConnection(connected: boolean): void {
    const listeners = [...this.registrations.values()].flatMap(
      (one) => one.onConnectionChange ?? [],
    );
    notifyListeners(listeners, connected);
  }

  private isLive(generation: number): boolean {
    return generation === this.generation && this.foreground;
  }

  private forgetFailures(): void {
    this.clearReconnect();
    this.reconnectAttempt = 0;
    this.reconnectCatchUpPending = false;
  }

  private clearReconnect(): void {
    if (this.reconnectTimer !== undefined) this.dependencies.clearTimer(this.reconnectTimer);
    this.reconnectTimer = undefined;
  }
}
