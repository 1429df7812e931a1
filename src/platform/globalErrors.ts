interface RejectionTracker {
  enablePromiseRejectionTracker: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, reason: unknown) => void;
  }) => void;
}

function tracksRejections(engine: object | null): engine is RejectionTracker {
  return engine !== null && 'enablePromiseRejectionTracker' in engine;
}

/** Calls the listener for each uncaught error, and then the existing handler. */
export function onUncaughtError(listener: (error: unknown) => void): void {
  const earlier = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    listener(error);
    try {
      earlier(error, isFatal);
    } catch {
      // An error in the handler must not cause another uncaught error.
    }
  });
}

/**
 * Calls the listener for each unhandled promise rejection. In development builds React Native
 * already tracks them to show them to the developer, and there can be only one tracker.
 */
export function onUnhandledRejection(listener: (reason: unknown) => void): void {
  if (__DEV__ || !tracksRejections(HermesInternal)) return;
  HermesInternal.enablePromiseRejectionTracker({
    allRejections: true,
    onUnhandled: (_id, reason) => listener(reason),
  });
}
