/** Tells the listener of each uncaught error; other listeners of the page are told as well. */
export function onUncaughtError(listener: (error: unknown) => void): void {
  window.addEventListener('error', (event) => {
    // Browsers also send notices of their own here, which carry no error.
    if (event.error) listener(event.error);
  });
}

/** Tells the listener of each promise that failed with nobody to notice. */
export function onUnhandledRejection(listener: (reason: unknown) => void): void {
  window.addEventListener('unhandledrejection', (event) => listener(event.reason));
}
