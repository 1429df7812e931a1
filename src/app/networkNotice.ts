import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import type { NetworkHealth } from '@/runtime/network/networkHealth';

export type NetworkNotice = 'offline' | 'degraded' | 'recovered';

const DEGRADED_SCOPE_THRESHOLD = 2;
const DEGRADED_BANNER_DELAY_MS = 4_000;
const RECOVERED_BANNER_MS = 3_000;

/**
 * Tells which notice to show as the network changes. A short trouble of the server shows nothing;
 * that the connection is back is told only to those who were told of an interruption.
 */
export function watchNetwork(show: (notice: NetworkNotice | null) => void): () => void {
  let interrupted = false;
  let hideTimer: ReturnType<typeof setTimeout> | undefined;
  let degradedTimer: ReturnType<typeof setTimeout> | undefined;

  const forgetDegraded = () => {
    clearTimeout(degradedTimer);
    degradedTimer = undefined;
  };
  const interrupt = (notice: NetworkNotice) => {
    interrupted = true;
    show(notice);
  };
  const onDegraded = () => {
    if (interrupted) {
      show('degraded');
      return;
    }
    show(null);
    degradedTimer ??= setTimeout(() => interrupt('degraded'), DEGRADED_BANNER_DELAY_MS);
  };
  const onHealthy = (online: boolean | null) => {
    forgetDegraded();
    // Before the first report of the connection an interruption is not over yet.
    if (!interrupted || !online) {
      show(null);
      return;
    }
    interrupted = false;
    show('recovered');
    hideTimer = setTimeout(() => show(null), RECOVERED_BANNER_MS);
  };

  const report = ({ online, degraded, affectedScopes }: NetworkHealth) => {
    clearTimeout(hideTimer);
    if (online === false) {
      forgetDegraded();
      interrupt('offline');
    } else if (degraded && affectedScopes >= DEGRADED_SCOPE_THRESHOLD) {
      onDegraded();
    } else {
      onHealthy(online);
    }
  };

  const endHealth = mobileNetworkRuntime.subscribeHealth(report);
  return () => {
    endHealth();
    clearTimeout(hideTimer);
    forgetDegraded();
  };
}
