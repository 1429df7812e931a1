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
export function createLifecycleScheduler({ intervalMs }: { intervalMs: number }) {
  const subscriptions = new Map<string, Subscription>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isForeground = true;
  let generation = 1;

  function stopTimer(): void {
    clearTimeout(timer);
    timer = undefined;
  }

  function startGeneration(): void {
    generation += 1;
    stopTimer();
  }

  function dispatch(reason: LifecycleTick['reason']): void {
    const current = generation;
    const tick = { generation, reason, isCurrent: () => generation === current };
    for (const { listener } of [...subscriptions.values()]) {
      if (tick.isCurrent()) void callListener(listener, tick);
    }
    if (tick.isCurrent()) startTimer();
  }

  function startTimer(): void {
    stopTimer();
    if (!isForeground || subscriptions.size === 0) return;
    const now = Date.now();
    const nextMultiple = now - (now % intervalMs) + intervalMs;
    const wakeTimes = [...subscriptions.values()].flatMap(({ wakeAt = 0 }) =>
      wakeAt > now ? [wakeAt] : [],
    );
    timer = setTimeout(() => dispatch('tick'), Math.min(nextMultiple, ...wakeTimes) - now);
  }

  return {
    /** A new subscription with the same key replaces the earlier one. */
    subscribe(key: string, listener: LifecycleListener, wakeAt?: number): () => void {
      const subscription = { listener, wakeAt };
      subscriptions.set(key, subscription);
      startTimer();
      return () => {
        if (subscriptions.get(key) !== subscription) return;
        subscriptions.delete(key);
        if (subscriptions.size === 0) startGeneration();
      };
    },

    /** The owner must pass on the network runtime's state from the start. */
    setForeground(foreground: boolean): void {
      if (foreground === isForeground) return;
      isForeground = foreground;
      startGeneration();
      if (isForeground && subscriptions.size > 0) dispatch('foreground');
    },

    /** Removes all subscriptions. */
    retire(): void {
      subscriptions.clear();
      startGeneration();
    },
  };
}
