/*
 * Reloads each group through its member of highest priority and hands the result to all members.
 * Table changes enter through `scheduleCatchUp`, which opens a window, and restored connections
 * through `catchUpAll`. Both lead to `catchUp`, which flags a request that arrives during a
 * running reload. The end of a window and the end of a reload both pass through `runQueued`, which
 * starts the flagged reload once neither stands in its way. The registrations are only read here,
 * so the caller has to update them before it removes a state.
 */
import { type MessageRealtimeRegistration, refreshGroup, type Timers } from './registration';

const CATCH_UP_WINDOW_MS = 2_000;

interface RefreshState {
  refreshTimer?: ReturnType<typeof setTimeout> | undefined;
  refreshInFlight: boolean;
  refreshQueued: boolean;
}

interface Dependencies extends Timers {
  registrations: ReadonlyMap<string, MessageRealtimeRegistration>;
  isForeground: () => boolean;
}

/**
 * Priorities 10 and 0 give -10, which puts 10 first. Equal priorities are ordered by key, so the
 * leader does not depend on the order of registration.
 */
const byPriority = (a: MessageRealtimeRegistration, b: MessageRealtimeRegistration) =>
  (b.refreshPriority ?? 0) - (a.refreshPriority ?? 0) || (a.key < b.key ? -1 : 1);

/**
 * Limits the reloads after bursts of events: each group reloads at once, and then at most once per
 * window.
 */
export class RefreshGroups {
  private readonly refreshStates = new Map<string, RefreshState>();

  constructor(private readonly deps: Dependencies) {}

  scheduleCatchUp(group: string): void {
    const state = this.ensureRefreshState(group);
    // Within an open window an event only sets the flag, so any number of them lead to one reload.
    // Otherwise the flag is cleared, because the reload started below covers it.
    state.refreshQueued = state.refreshTimer !== undefined;
    if (state.refreshQueued) return;
    state.refreshTimer = this.deps.setTimer(() => {
      state.refreshTimer = undefined;
      this.runQueued(group, state);
    }, CATCH_UP_WINDOW_MS);
    void this.catchUp(group);
  }

  /** Reloads all groups after an interrupted connection, without starting a window. */
  catchUpAll(): void {
    for (const group of [...this.refreshStates.keys()]) void this.catchUp(group);
  }

  ensureRefreshState(group: string): RefreshState {
    const state = this.refreshStates.get(group) ?? { refreshInFlight: false, refreshQueued: false };
    this.refreshStates.set(group, state);
    return state;
  }

  removeRefreshStateIfUnused(group: string): void {
    const state = this.refreshStates.get(group);
    if (!state || this.registrationsForGroup(group).length > 0) return;
    this.closeWindow(state);
    this.refreshStates.delete(group);
  }

  clearRefreshStates(): void {
    this.closeWindows();
    this.refreshStates.clear();
  }

  closeWindows(): void {
    this.refreshStates.forEach((state) => this.closeWindow(state));
  }

  /**
   * Leaves `refreshInFlight` alone: a running reload cannot be stopped, and resets it when it
   * ends.
   */
  private closeWindow(state: RefreshState): void {
    if (state.refreshTimer !== undefined) this.deps.clearTimer(state.refreshTimer);
    state.refreshTimer = undefined;
    state.refreshQueued = false;
  }

  private async catchUp(group: string): Promise<void> {
    const state = this.refreshStates.get(group);
    const [leader] = this.registrationsForGroup(group).sort(byPriority);
    if (!state || !leader || !this.deps.isForeground()) return;
    if (state.refreshInFlight) {
      state.refreshQueued = true;
      return;
    }
    state.refreshInFlight = true;
    try {
      const snapshot = await leader.onCatchUp();
      // If the group was removed or cleared during the reload, the result belongs to former
      // registrations and is dropped, even if a new state has the same name.
      if (snapshot && this.refreshStates.get(group) === state) {
        for (const member of this.registrationsForGroup(group)) member.onSnapshot?.(snapshot);
      }
    } catch {
      // The failure of one listener must not end the updates for the others.
    } finally {
      // Must be reset first, or the reload started by `runQueued` would only queue itself again.
      state.refreshInFlight = false;
      this.runQueued(group, state);
    }
  }

  private runQueued(group: string, state: RefreshState): void {
    const isDue = state.refreshQueued && state.refreshTimer === undefined;
    const isCurrent = this.refreshStates.get(group) === state;
    // Goes through `scheduleCatchUp`, so the queued reload opens a window of its own.
    if (isDue && isCurrent && this.deps.isForeground()) this.scheduleCatchUp(group);
  }

  private registrationsForGroup(group: string): MessageRealtimeRegistration[] {
    return [...this.deps.registrations.values()].filter((one) => refreshGroup(one) === group);
  }
}
