/** A set whose keys expire. Above its maximum size it drops the oldest ones. */
export function createBoundedTtlKeys({ maxSize, ttlMs }: { maxSize: number; ttlMs: number }) {
  // Ordered by expiry time, which is the order of their last addition.
  const expiryTimes = new Map<string, number>();

  return {
    has(key: string): boolean {
      return (expiryTimes.get(key) ?? 0) > Date.now();
    },
    add(key: string): void {
      expiryTimes.delete(key);
      expiryTimes.set(key, Date.now() + ttlMs);
      const [oldest] = expiryTimes.keys();
      if (expiryTimes.size > maxSize && oldest !== undefined) expiryTimes.delete(oldest);
    },
    clear(): void {
      expiryTimes.clear();
    },
  };
}
