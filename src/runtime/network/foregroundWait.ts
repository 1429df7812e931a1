import { abortable } from './abortSignals';
import { isForeground } from './appLifecycle';
import { nextRequestId } from './pendingRequests';
import { subscribeForeground } from './recoveryRounds';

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
