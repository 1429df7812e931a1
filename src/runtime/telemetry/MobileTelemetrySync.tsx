/*
 * Ties error telemetry to the access token: an effect starts one sync per token and ends it when
 * the token changes or the component unmounts. A timer makes the first upload, and until then
 * foreground and health events cause none.
 */
import { useEffect } from 'react';

import { mobileNetworkRuntime } from '../network/mobileNetworkRuntime';
import { captureMobileError, flushMobileTelemetry } from './errorTelemetry';

const FIRST_FLUSH_DELAY_MS = 1_500;

/** Reports network failures and uploads queued events until the returned function is called. */
function syncTelemetry(accessToken: string): () => void {
  // Local to one sync, so a new token waits out the delay again.
  let firstFlushDone = false;
  const flush = () => void flushMobileTelemetry(accessToken);

  const timer = setTimeout(() => {
    firstFlushDone = true;
    flush();
  }, FIRST_FLUSH_DELAY_MS);
  const endLifecycle = mobileNetworkRuntime.subscribeLifecycle(
    'telemetry:error-flush',
    (foreground) => {
      if (foreground && firstFlushDone) flush();
    },
  );
  const endHealth = mobileNetworkRuntime.subscribeHealth(({ online, degraded }) => {
    // Reports do not wait for the first upload. Only an explicit false counts as offline.
    if (online === false) void captureMobileError('NETWORK_OFFLINE');
    else if (degraded) void captureMobileError('NETWORK_SERVER_CIRCUIT');
    else if (online && firstFlushDone) flush();
  });

  return () => {
    clearTimeout(timer);
    endLifecycle();
    endHealth();
  };
}

/** Renders nothing; uploads error telemetry while a user is signed in. */
export function MobileTelemetrySync({ accessToken }: { accessToken?: string | null | undefined }) {
  useEffect(() => (accessToken ? syncTelemetry(accessToken) : undefined), [accessToken]);
  return null;
}
