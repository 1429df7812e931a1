import { abortable, inTime } from '../abortSignals';
import { scheduleRecovery } from '../foreground/recoveryRounds';
import { recordAffectedScopes } from '../networkHealth';

const CIRCUIT_OPEN_MS = 30_000;
const PROBE_WAIT_MS = 3_000;

/**
 * A circuit breaker: after a server failure, an API area gets one read at a time, until such a probe
 * has succeeded. Only a server that asked for fewer requests gets none for a while.
 */
interface Circuit {
  /** When the screens are refreshed, and a rest is over. */
  readonly openedUntil: number;
  readonly rests: boolean;
  /** While a probe is running: the reads that wait for its outcome. */
  waiting?: Set<() => void> | undefined;
}

type CircuitAdmission =
  | { readonly allowed: true; readonly probe: boolean }
  | { readonly allowed: false; readonly retryAfterMs: number };

const circuits = new Map<string, Circuit>();
const recoveryTimers = new Map<string, ReturnType<typeof setTimeout>>();

/**
 * Admits one probe at a time. Other reads wait for its end, but not for long, and are then sent even
 * if it has failed: another request's failure says little about them.
 */
export async function acquireTransientServerCircuit(
  scope: string,
  signal: AbortSignal,
): Promise<CircuitAdmission> {
  for (;;) {
    const circuit = circuits.get(scope);
    if (!circuit) return { allowed: true, probe: false };
    const remaining = circuit.openedUntil - Date.now();
    // If more than the whole time is left, the phone's clock has been set back.
    const isResting = circuit.rests && remaining > 0 && remaining <= CIRCUIT_OPEN_MS;
    if (isResting) return { allowed: false, retryAfterMs: remaining };
    if (!circuit.waiting) {
      circuit.waiting = new Set();
      return { allowed: true, probe: true };
    }
    const { waiting } = circuit;
    const hasEnded = await inTime(signal, PROBE_WAIT_MS, (patience) => probeEnd(waiting, patience));
    if (!hasEnded) return { allowed: true, probe: true };
  }
}

/** Resolves to whether the probe ended before the signal aborted. */
function probeEnd(waiting: Set<() => void>, signal: AbortSignal): Promise<boolean> {
  const end = abortable(signal, (done) => {
    waiting.add(done);
    return () => waiting.delete(done);
  });
  return end.then(
    () => true,
    () => false,
  );
}

export function openTransientServerCircuit(scope: string, rests: boolean): void {
  const openedUntil = Date.now() + CIRCUIT_OPEN_MS;
  circuits.set(scope, { openedUntil, rests, waiting: circuits.get(scope)?.waiting });
  recordAffectedScopes(circuits.size);
  armRecoveryTimer(scope, openedUntil);
}

export function closeTransientServerCircuit(scope: string): void {
  const circuit = circuits.get(scope);
  if (!circuit) return;
  circuits.delete(scope);
  releaseWaitingReads(circuit);
  cancelRecoveryTimer(scope);
  recordAffectedScopes(circuits.size);
}

/** Lets the next read probe the area, unless this probe has opened or closed its circuit. */
export function endCircuitProbe(scope: string): void {
  const circuit = circuits.get(scope);
  if (circuit) releaseWaitingReads(circuit);
}

function releaseWaitingReads(circuit: Circuit): void {
  const { waiting } = circuit;
  circuit.waiting = undefined;
  waiting?.forEach((release) => release());
}

export function armCircuitRecoveryTimers(): void {
  for (const [scope, circuit] of circuits) armRecoveryTimer(scope, circuit.openedUntil);
}

export function cancelCircuitRecoveryTimers(): void {
  for (const scope of [...recoveryTimers.keys()]) cancelRecoveryTimer(scope);
}

/** Refreshes the screens when the circuit's open time is over. */
function armRecoveryTimer(scope: string, openedUntil: number): void {
  cancelRecoveryTimer(scope);
  const recover = () => {
    recoveryTimers.delete(scope);
    scheduleRecovery();
  };
  recoveryTimers.set(scope, setTimeout(recover, Math.max(0, openedUntil - Date.now())));
}

function cancelRecoveryTimer(scope: string): void {
  clearTimeout(recoveryTimers.get(scope));
  recoveryTimers.delete(scope);
}
