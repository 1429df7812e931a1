interface Entry<Value> {
  value: Value;
  expiresAt: number;
  lastAccessAt: number;
}

/** Caches the results of its loaders, up to a number of entries and for a limited time. */
export class BoundedMediaCache<Value> {
  private readonly entries = new Map<string, Entry<Value>>();
  private readonly loads = new Map<string, Promise<Value>>();

  /** `isStillThere` is called before a cached value is returned. */
  constructor(
    private readonly capacity: number,
    private readonly timeToLiveMs: number,
    private readonly isStillThere: (value: Value) => Promise<boolean>,
  ) {}

  /** Simultaneous callers with the same key share one load, and its failure. */
  getOrLoad(key: string, loader: () => Promise<Value>): Promise<Value> {
    const running = this.loads.get(key);
    if (running) return running;
    const load = this.recallOrLoad(key, loader).finally(() => {
      if (this.loads.get(key) === load) this.loads.delete(key);
    });
    this.loads.set(key, load);
    return load;
  }

  clear() {
    this.entries.clear();
    this.loads.clear();
  }

  /** Evicts the least recently used entries. */
  prune() {
    const oldestFirst = [...this.entries].sort(([, a], [, b]) => a.lastAccessAt - b.lastAccessAt);
    const surplus = Math.max(0, oldestFirst.length - this.capacity);
    for (const [key] of oldestFirst.slice(0, surplus)) this.entries.delete(key);
  }

  private async recallOrLoad(key: string, loader: () => Promise<Value>): Promise<Value> {
    const requestedAt = Date.now();
    const entry = this.entries.get(key);
    if (entry && entry.expiresAt > requestedAt && (await this.isStillThere(entry.value))) {
      entry.lastAccessAt = requestedAt;
      return entry.value;
    }
    this.entries.delete(key);
    const value = await loader();
    this.entries.set(key, {
      value,
      expiresAt: requestedAt + this.timeToLiveMs,
      lastAccessAt: requestedAt,
    });
    this.prune();
    return value;
  }
}
