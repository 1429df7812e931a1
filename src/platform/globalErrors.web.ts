/** Calls the listener for each uncaught error, as well as the page's other listeners. */
export function onUncaughtError(listener: (error: unknown) => void): void {
  window.addEventListener('error', (event) => {
    // Browsers also report warnings of their own with this event, which have no error.
    if (event.error) listener(event.error);
  });
}

/** Calls the listener for each unhandled promise rejection. */
export function onUnhandledRejection(listener: (reason: unknown) => void): void {
  window.addEventListener('unhandledrejection', (event) => listener(event.reason));
}
