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
 * A signal that aborts when the outer one does, when `abort` is called, or when the time is up.
 * `timedOut` tells a timeout from the other causes, because signals on the phone do not carry their
 * reason.
 */
export function timedSignal(
  outer: AbortSignal | null | undefined,
  milliseconds: number,
  timeoutReason: string,
) {
  const controller = new AbortController();
  const { signal } = controller;
  const follow = () => controller.abort(outer?.reason);
  if (outer?.aborted) follow();
  outer?.addEventListener('abort', follow, { once: true });

  let timedOut = false;
  const timer = setTimeout(() => {
    timedOut = !signal.aborted;
    controller.abort(timeoutReason);
  }, milliseconds);

  return {
    signal,
    abort: (reason: string) => controller.abort(reason),
    timedOut: () => timedOut,
    release: () => {
      clearTimeout(timer);
      outer?.removeEventListener('abort', follow);
    },
  };
}

export type TimedSignal = ReturnType<typeof timedSignal>;

/**
 * Returns the work's result, or undefined once the signal aborts or the time is up, even if the
 * work ignores its signal.
 */
export async function inTime<Value>(
  outer: AbortSignal | null | undefined,
  milliseconds: number,
  work: (signal: AbortSignal) => PromiseLike<Value>,
): Promise<Value | undefined> {
  const { signal, release } = timedSignal(outer, milliseconds, 'timeout');
  try {
    return await Promise.race([work(signal), untilAborted(signal).catch(() => undefined)]);
  } finally {
    release();
  }
}
