import { onUncaughtError, onUnhandledRejection } from '@/platform/globalErrors';

import { captureMobileError } from './errorTelemetry';

let installed = false;

/** Queues an error event for every uncaught error until the app ends. */
export function installGlobalMobileErrorCapture(): void {
  if (installed) return;
  installed = true;
  onUncaughtError((error) => void captureMobileError('UNHANDLED_ERROR', error));
  onUnhandledRejection((reason) => void captureMobileError('UNHANDLED_REJECTION', reason));
}
