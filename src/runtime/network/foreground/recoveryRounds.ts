import { inTime } from '../abortSignals';
import { isForeground } from './appLifecycle';
import {
  abortForegroundRuns,
  FOREGROUND_LISTENER_TIMEOUT_MS,
  foregroundEntries,
  registerForegroundEntry,
  startForegroundEntry,
  type ForegroundEntry,
  type ForegroundListener,
} from './foregroundRefreshers';

const RECOVERY_WORKERS = 2;

/** One pass over all refreshers, or over those with the target keys. */
interface RecoveryRound {
  readonly targetKeys?: readonly string[];
  snapshotTaken: boolean;
}

// A round runs only as long as it is the current one: replacing or clearing this variable stops it.
let currentRound: RecoveryRound | undefined;
let pendingFullRounds = 0;
const pendingTargetKeys = new Set<string>();

/** Schedules a full round. Each call during a round adds one more after it. */
export function scheduleRecovery(): void {
  if (!isForeground()) return;
  if (currentRound) {
    pendingFullRounds += 1;
    return;
  }
  currentRound = { snapshotTaken: false };
  void runRounds(currentRound);
}

/** Stops all recovery work when the app leaves the foreground. */
export function retireRecovery(): void {
  currentRound = undefined;
  pendingFullRounds = 0;
  pendingTargetKeys.clear();
  abortForegroundRuns('background');
}

/**
 * Registers a refresher without running it. If a round has already made its list of refreshers, the
 * new one runs right after that round.
 */
export function subscribeForeground(key: string, listener: ForegroundListener): () => void {
  const unsubscribe = registerForegroundEntry(key, listener);
  if (currentRound?.snapshotTaken) pendingTargetKeys.add(key);
  return unsubscribe;
}

async function runRounds(first: RecoveryRound): Promise<void> {
  // The caller finishes first, so that refreshers that it registers take part in the round.
  await Promise.resolve();
  let round: RecoveryRound | undefined = first;
  while (round) {
    await runRound(round);
    if (round !== currentRound) return;
    round = nextRecoveryRound();
    currentRound = round;
  }
}

async function runRound(round: RecoveryRound): Promise<void> {
  const queue = foregroundEntries(round.targetKeys).values();
  round.snapshotTaken = true;
  const runEntries = async () => {
    // The workers share the queue's iterator, so that each entry is taken once.
    for (const entry of queue) {
      if (round !== currentRound) return;
      await startWithinLimit(entry);
    }
  };
  await Promise.all(Array.from({ length: RECOVERY_WORKERS }, runEntries));
}

/** Waits for the refresher for a limited time: a slow one must not delay the rest. */
async function startWithinLimit(entry: ForegroundEntry): Promise<void> {
  const run = () => startForegroundEntry(entry);
  await inTime(null, FOREGROUND_LISTENER_TIMEOUT_MS, run).catch(() => undefined);
}

function nextRecoveryRound(): RecoveryRound | undefined {
  if (pendingFullRounds > 0) {
    pendingFullRounds -= 1;
    pendingTargetKeys.clear();
    return { snapshotTaken: false };
  }
  if (pendingTargetKeys.size === 0) return undefined;
  const targetKeys = [...pendingTargetKeys];
  pendingTargetKeys.clear();
  return { targetKeys, snapshotTaken: false };
}
