import { withDeadline } from '../../deadline';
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

/** One pass over the refreshers: all of them, or only those under the target keys. */
interface RecoveryRound {
  readonly targetKeys?: readonly string[];
  snapshotTaken: boolean;
}

// A round is at work exactly while it is the current one: whoever replaces or drops it retires it.
let currentRound: RecoveryRound | undefined;
let pendingFullRounds = 0;
const pendingTargetKeys = new Set<string>();

/** Asks for a full round. Each ask that finds a round at work adds one more after it. */
export function scheduleRecovery(): void {
  if (!isForeground()) return;
  if (currentRound) {
    pendingFullRounds += 1;
    return;
  }
  currentRound = { snapshotTaken: false };
  void workRounds(currentRound);
}

/** Drops all recovery work; for the moment at which the app leaves the foreground. */
export function retireRecovery(): void {
  currentRound = undefined;
  pendingFullRounds = 0;
  pendingTargetKeys.clear();
  abortForegroundRuns('background');
}

/**
 * Registers a refresher without running it, unless it comes too late for the list of the round at
 * work: then it gets its turn right after.
 */
export function subscribeForeground(key: string, listener: ForegroundListener): () => void {
  const unsubscribe = registerForegroundEntry(key, listener);
  if (currentRound?.snapshotTaken) pendingTargetKeys.add(key);
  return unsubscribe;
}

async function workRounds(first: RecoveryRound): Promise<void> {
  // The first list is taken once the call that asked for the round has returned.
  await Promise.resolve();
  let round: RecoveryRound | undefined = first;
  while (round) {
    await workRound(round);
    if (round !== currentRound) return;
    round = nextRecoveryRound();
    currentRound = round;
  }
}

async function workRound(round: RecoveryRound): Promise<void> {
  const queue = foregroundEntries(round.targetKeys).values();
  round.snapshotTaken = true;
  const work = async () => {
    // The workers share the queue: each takes the next entry that no other has taken.
    for (const entry of queue) {
      if (round !== currentRound) return;
      await startWithinLimit(entry);
    }
  };
  await Promise.all(Array.from({ length: RECOVERY_WORKERS }, work));
}

/** Waits for the refresher, but no longer than its limit: a slow one must not hold up the rest. */
async function startWithinLimit(entry: ForegroundEntry): Promise<void> {
  const run = startForegroundEntry(entry);
  await withDeadline(run, FOREGROUND_LISTENER_TIMEOUT_MS, 'slow_refresher').catch(() => undefined);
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
