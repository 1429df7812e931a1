import { TimedSignal } from './TimedSignal';

export function abortError(message = 'Aborted'): Error {
  const error = new Error(message);
  error.name = 'AbortError';
  return error;
}

/**
 * Waits until `done` is called, and rejects as soon as the signal aborts. `begin` starts the wait
 * and returns a function that cancels it; it is not called when the signal has already aborted.
 */
export function abortable<Value = void>(
  signal: AbortSignal,
  begin: (done: (value: Value) => void) => () => void,
): Promise<Value> {
  return new Promise((resolve, reject) => {
    if (signal.aborted) {
      reject(abortError());
      return;
    }
    const cancel = begin((value) => {
      signal.removeEventListener('abort', abort);
      resolve(value);
    });
    function abort() {
      cancel();
      reject(abortError());
    }
    signal.addEventListener('abort', abort, { once: true });
  });
}

export function delay(milliseconds: number, signal: AbortSignal): Promise<void> {
  return abortable(signal, (done) => {
    const timer = setTimeout(done, milliseconds);
    return () => clearTimeout(timer);
  });
}

export function untilAborted(signal: AbortSignal): Promise<never> {
  return abortable<never>(signal, () => () => undefined);
}

/**
 * Returns the work's result, or undefined once the signal aborts or the time is up, even if the
 * work ignores its signal.
 */
export async function inTime<Value>(
  outer: AbortSignal | null | undefined,
  milliseconds: number,
  work: (signal: AbortSignal) => PromiseLike<Value>,
): Promise<Value | undefined> {
  const timed = new TimedSignal(outer, milliseconds, 'timeout');
  const { signal } = timed;
  try {
    return await Promise.race([work(signal), untilAborted(signal).catch(() => undefined)]);
  } finally {
    timed.release();
  }
}
