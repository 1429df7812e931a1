import { abortable } from './abortSignals';
import { isForeground } from './foreground/appLifecycle';
import { subscribeForeground } from './foreground/recoveryRounds';
import { nextRequestId } from './sending/pendingRequests';

/** Waits in the background until a recovery round after the return has reached this request. */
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
