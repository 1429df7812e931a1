import { scheduleRecovery } from '../foreground/recoveryRounds';
import { recordAffectedScopes } from '../networkHealth';

const CIRCUIT_OPEN_MS = 30_000;

/** Refuses an API area's reads after a server failure, until a probe of the area has succeeded. */
interface Circuit {
  openedUntil: number;
  probeInFlight: boolean;
}

type CircuitAdmission =
  | { readonly allowed: true; readonly probe: boolean }
  | { readonly allowed: false; readonly retryAfterMs: number };

const circuits = new Map<string, Circuit>();
const recoveryTimers = new Map<string, ReturnType<typeof setTimeout>>();

export function acquireTransientServerCircuit(scope: string): CircuitAdmission {
  const circuit = circuits.get(scope);
  if (!circuit) return { allowed: true, probe: false };
  const remaining = circuit.openedUntil - Date.now();
  if (remaining > 0) return { allowed: false, retryAfterMs: remaining };
  if (circuit.probeInFlight) return { allowed: false, retryAfterMs: CIRCUIT_OPEN_MS };
  circuit.probeInFlight = true;
  return { allowed: true, probe: true };
}

export function openTransientServerCircuit(scope: string): void {
  const openedUntil = Math.max(circuits.get(scope)?.openedUntil ?? 0, Date.now() + CIRCUIT_OPEN_MS);
  circuits.set(scope, { openedUntil, probeInFlight: false });
  recordAffectedScopes(circuits.size);
  armRecoveryTimer(scope, openedUntil);
}

export function closeTransientServerCircuit(scope: string): void {
  if (!circuits.delete(scope)) return;
  cancelRecoveryTimer(scope);
  recordAffectedScopes(circuits.size);
}

/** Lets the next read probe the area, whatever became of this one. */
export function endCircuitProbe(scope: string): void {
  const circuit = circuits.get(scope);
  if (circuit) circuit.probeInFlight = false;
}

export function armCircuitRecoveryTimers(): void {
  for (const [scope, circuit] of circuits) armRecoveryTimer(scope, circuit.openedUntil);
}

export function cancelCircuitRecoveryTimers(): void {
  for (const scope of [...recoveryTimers.keys()]) cancelRecoveryTimer(scope);
}

/** Refreshes the screens when the open time has run out; the area's first read is then the probe. */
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
