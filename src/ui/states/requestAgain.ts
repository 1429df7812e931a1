import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/**
 * For buttons that reload something. Requests of the user are sent even while the circuit breaker
 * of that API area is open after a failure.
 */
export function requestAgain(load: () => void): void {
  mobileNetworkRuntime.allowCircuitProbes();
  load();
}
