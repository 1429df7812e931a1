interface BoundedTtlKeysOptions {
  maxSize: number;
  ttlMs: number;
}

/** A set whose keys expire. Above its maximum size it drops the oldest ones. */
class BoundedTtlKeys {
  /** Ordered by expiry time, which is the order of their last addition. */
  private readonly expiryTimes = new Map<string, number>();

  constructor(private readonly options: BoundedTtlKeysOptions) {}

  has(key: string): boolean {
    return (this.expiryTimes.get(key) ?? 0) > Date.now();
  }

  add(key: string): void {
    const { maxSize, ttlMs } = this.options;
    this.expiryTimes.delete(key);
    this.expiryTimes.set(key, Date.now() + ttlMs);
    const [oldest] = this.expiryTimes.keys();
    if (this.expiryTimes.size > maxSize && oldest !== undefined) this.expiryTimes.delete(oldest);
  }

  clear(): void {
    this.expiryTimes.clear();
  }
}

export function createBoundedTtlKeys(options: BoundedTtlKeysOptions): BoundedTtlKeys {
  return new BoundedTtlKeys(options);
}
