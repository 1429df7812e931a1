export interface LifecycleTick {
  readonly generation: number;
  readonly reason: 'tick' | 'foreground';
  /** False once the app has left the foreground or the listeners are gone: work should end there. */
  readonly isCurrent: () => boolean;
}

type LifecycleListener = (tick: LifecycleTick) => unknown;

interface Subscription {
  listener: LifecycleListener;
  wakeAt: number | undefined;
}

async function callAlone(listener: LifecycleListener, tick: LifecycleTick): Promise<void> {
  try {
    await listener(tick);
  } catch {
    // One listener's failure is none of the others' business.
  }
}

/**
 * Calls all its listeners at each multiple of the interval on the clock, and at once when the app
 * comes back to the foreground. One timer serves them all; in the background there is none.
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
      if (tick.isCurrent()) void callAlone(listener, tick);
    }
    if (tick.isCurrent()) plan();
  }

  function plan(): void {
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
    /** A later subscription under the same key takes the place of the earlier one. */
    subscribe(key: string, listener: LifecycleListener, wakeAt?: number): () => void {
      const subscription = { listener, wakeAt };
      subscriptions.set(key, subscription);
      plan();
      return () => {
        if (subscriptions.get(key) !== subscription) return;
        subscriptions.delete(key);
        if (subscriptions.size === 0) startGeneration();
      };
    },

    /** The owner passes on what the network runtime says, from the start. */
    setForeground(foreground: boolean): void {
      if (foreground === isForeground) return;
      isForeground = foreground;
      startGeneration();
      if (isForeground && subscriptions.size > 0) dispatch('foreground');
    },

    /** Ends all subscriptions. */
    retire(): void {
      subscriptions.clear();
      startGeneration();
    },
  };
}
