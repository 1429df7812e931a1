/**
 * Calls each listener in turn. If one throws or rejects, neither the caller nor the other listeners
 * are affected.
 */
export function notifyListeners<Value>(
  listeners: Iterable<(value: Value) => unknown>,
  value: Value,
): void {
  for (const listener of [...listeners]) {
    const call = async () => listener(value);
    call().catch(() => undefined);
  }
}
