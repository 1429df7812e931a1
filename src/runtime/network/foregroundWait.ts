import { abortable } from './abortSignals';
import { isForeground } from './foreground/appLifecycle';
import { subscribeForeground } from './foreground/recoveryRounds';
import { nextRequestId } from './sending/pendingRequests';

/**
 * In the background, waits until the app has returned and a recovery round has reached this
 * request.
 */
export async function waitForForeground(signal: AbortSignal): Promise<void> {
  if (isForeground()) return;
  await abortable(signal, (done) => {
    const unsubscribe = subscribeForeground(`transport:${nextRequestId()}`, () => {
      unsubscribe();
      done();
    });
    return unsubscribe;
  });
}
