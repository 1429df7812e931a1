import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import type { NetworkHealth } from '@/runtime/network/networkHealth';

export type NetworkNotice = 'offline' | 'degraded' | 'recovered';

const DEGRADED_SCOPE_THRESHOLD = 2;
const DEGRADED_BANNER_DELAY_MS = 4_000;
const RECOVERED_BANNER_MS = 3_000;

/**
 * Calls `show` with the notice to display, or null, whenever the network changes. Short server
 * failures are not shown, and a restored connection only after a notice about its loss.
 */
export function watchNetwork(show: (notice: NetworkNotice | null) => void): () => void {
  let interrupted = false;
  let hideTimer: ReturnType<typeof setTimeout> | undefined;
  let degradedTimer: ReturnType<typeof setTimeout> | undefined;

  const cancelDegraded = () => {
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
    cancelDegraded();
    // Until connectivity is known, an interruption is not over.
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
      cancelDegraded();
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
    cancelDegraded();
  };
}
