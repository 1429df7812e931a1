export function abortError(message = 'Aborted'): Error {
  const error = new Error(message);
  error.name = 'AbortError';
  return error;
}

/**
 * A wait that fails as soon as the signal aborts. `begin` starts it and gives back how to call it
 * off; it does not begin at all when the signal is aborted already.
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
    const callOff = begin((value) => {
      signal.removeEventListener('abort', abort);
      resolve(value);
    });
    function abort() {
      callOff();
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
 * A signal that aborts when the outer one does, when told to, or when its time is up. It says
 * itself whether the time was the cause: on the phone a signal does not carry its reason.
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
 * The work's result, or nothing once the signal aborts or the time is up, even if the work takes no
 * notice of the signal that it is given.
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
