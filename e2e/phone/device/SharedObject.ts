/**
 * Gives native modules and shared objects their events. The listeners live outside the objects, in
 * a weak map by emitter and event name, so they can be collected with their emitter. A missing set
 * is created on first use, and adding a listener twice still calls it once.
 */
type Listener = (event: unknown) => void;

const listeners = new WeakMap<object, Map<string, Set<Listener>>>();

function listenersOf(emitter: object, name: string): Set<Listener> {
  const byName = listeners.get(emitter) ?? new Map<string, Set<Listener>>();
  const known = byName.get(name) ?? new Set();
  listeners.set(emitter, byName.set(name, known));
  return known;
}

/** The base class of Expo's native modules and of the objects that they share with the app. */
export class SharedObject {
  addListener(name: string, listener: Listener) {
    listenersOf(this, name).add(listener);
    return { remove: () => this.removeListener(name, listener) };
  }

  removeListener(name: string, listener: Listener): void {
    listenersOf(this, name).delete(listener);
  }

  removeAllListeners(name: string): void {
    listenersOf(this, name).clear();
  }

  listenerCount(name: string): number {
    return listenersOf(this, name).size;
  }

  emit(name: string, event: unknown): void {
    // Iterates over a copy, so listeners added or removed during the event take effect from the
    // next one.
    for (const listener of [...listenersOf(this, name)]) listener.call(this, event);
  }

  release(): void {}
}
