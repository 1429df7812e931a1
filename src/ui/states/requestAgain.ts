import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/**
 * For buttons that load something again. What a person asks for is sent, even while the app itself
 * would still leave that part of the API alone after a failure.
 */
export function requestAgain(load: () => void): void {
  mobileNetworkRuntime.allowCircuitProbes();
  load();
}
