interface RejectionTracker {
  enablePromiseRejectionTracker: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, reason: unknown) => void;
  }) => void;
}

function tracksRejections(engine: object | null): engine is RejectionTracker {
  return engine !== null && 'enablePromiseRejectionTracker' in engine;
}

/** Tells the listener of each uncaught error, before the handler that was there already. */
export function onUncaughtError(listener: (error: unknown) => void): void {
  const earlier = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal?: boolean) => {
    listener(error);
    try {
      earlier(error, isFatal);
    } catch {
      // A handler that fails must not raise another uncaught error.
    }
  });
}

/**
 * Tells the listener of each promise that failed with nobody to notice. React Native makes the
 * engine watch for them in development only, to show them to the developer, and that watch stays.
 */
export function onUnhandledRejection(listener: (reason: unknown) => void): void {
  if (__DEV__ || !tracksRejections(HermesInternal)) return;
  HermesInternal.enablePromiseRejectionTracker({
    allRejections: true,
    onUnhandled: (_id, reason) => listener(reason),
  });
}
