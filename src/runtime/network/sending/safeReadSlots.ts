import { abortable, abortError } from '../abortSignals';

const SAFE_READ_SLOTS = 4;

let slotsInUse = 0;
/** The reads that wait for a slot, in the order of their arrival. */
const waiting = new Set<() => void>();

export async function takeSafeReadSlot(signal: AbortSignal): Promise<void> {
  if (signal.aborted) throw abortError();
  if (slotsInUse < SAFE_READ_SLOTS) {
    slotsInUse += 1;
    return;
  }
  await abortable(signal, (take) => {
    waiting.add(take);
    return () => waiting.delete(take);
  });
}

/** Passes the slot directly to the next waiting read, so that a newer one cannot take it first. */
export function releaseSafeReadSlot(): void {
  const [next] = waiting;
  if (!next) {
    slotsInUse -= 1;
    return;
  }
  waiting.delete(next);
  next();
}
