/**
 * Tells each listener in turn. One that fails, at once or later, neither reaches the caller nor
 * keeps the others from being told.
 */
export function tellListeners<Value>(
  listeners: Iterable<(value: Value) => unknown>,
  value: Value,
): void {
  for (const listener of [...listeners]) {
    const told = async () => listener(value);
    told().catch(() => undefined);
  }
}
