export interface LifecycleTick {
  readonly generation: number;
  readonly reason: 'tick' | 'foreground';
  /**
   * False once the app has left the foreground or all listeners are gone; the listener should then
   * stop its work.
   */
  readonly isCurrent: () => boolean;
}

type LifecycleListener = (tick: LifecycleTick) => unknown;

interface Subscription {
  listener: LifecycleListener;
  wakeAt: number | undefined;
}

async function callListener(listener: LifecycleListener, tick: LifecycleTick): Promise<void> {
  try {
    await listener(tick);
  } catch {
    // A failing listener must not affect the others.
  }
}

/**
 * Calls all listeners whenever the wall clock reaches a multiple of the interval, and at once when
 * the app returns to the foreground. They share one timer, which is stopped in the background.
 */
export class LifecycleScheduler {
  private readonly subscriptions = new Map<string, Subscription>();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private isForeground = true;
  private generation = 1;

  constructor(private readonly intervalMs: number) {}

  /** A new subscription with the same key replaces the earlier one. */
  subscribe(key: string, listener: LifecycleListener, wakeAt?: number): () => void {
    const subscription = { listener, wakeAt };
    this.subscriptions.set(key, subscription);
    this.startTimer();
    return () => {
      if (this.subscriptions.get(key) !== subscription) return;
      this.subscriptions.delete(key);
      if (this.subscriptions.size === 0) this.startGeneration();
    };
  }

  /** The owner must pass on the network runtime's state from the start. */
  setForeground(foreground: boolean): void {
    if (foreground === this.isForeground) return;
    this.isForeground = foreground;
    this.startGeneration();
    if (foreground && this.subscriptions.size > 0) this.dispatch('foreground');
  }

  /** Removes all subscriptions. */
  retire(): void {
    this.subscriptions.clear();
    this.startGeneration();
  }

  private startGeneration(): void {
    this.generation += 1;
    this.stopTimer();
  }

  private dispatch(reason: LifecycleTick['reason']): void {
    const { generation } = this;
    const tick = { generation, reason, isCurrent: () => this.generation === generation };
    for (const { listener } of [...this.subscriptions.values()]) {
      if (tick.isCurrent()) void callListener(listener, tick);
    }
    if (tick.isCurrent()) this.startTimer();
  }

  private startTimer(): void {
    this.stopTimer();
    if (!this.isForeground || this.subscriptions.size === 0) return;
    const now = Date.now();
    const nextMultiple = now - (now % this.intervalMs) + this.intervalMs;
    const wakeTimes = [...this.subscriptions.values()].flatMap(({ wakeAt = 0 }) =>
      wakeAt > now ? [wakeAt] : [],
    );
    const wait = Math.min(nextMultiple, ...wakeTimes) - now;
    this.timer = setTimeout(() => this.dispatch('tick'), wait);
  }

  private stopTimer(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}

export function createLifecycleScheduler(options: { intervalMs: number }): LifecycleScheduler {
  return new LifecycleScheduler(options.intervalMs);
}
