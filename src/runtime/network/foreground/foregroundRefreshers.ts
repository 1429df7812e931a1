import { isForeground } from './appLifecycle';

export const FOREGROUND_LISTENER_TIMEOUT_MS = 2_000;

export type ForegroundListener = (signal: AbortSignal) => unknown;

/** One registration; it stays the same object as long as it is the one under its key. */
export interface ForegroundEntry {
  readonly key: string;
  readonly listener: ForegroundListener;
}

interface ForegroundRun {
  readonly inFlight: Promise<void>;
  readonly controller: AbortController;
  /** The entry to run again once this run has ended. */
  queued?: ForegroundEntry | undefined;
}

const entries = new Map<string, ForegroundEntry>();
const runs = new Map<string, ForegroundRun>();

export function registerForegroundEntry(key: string, listener: ForegroundListener): () => void {
  const entry = { key, listener };
  entries.set(key, entry);
  return () => {
    if (isRegistered(entry)) entries.delete(key);
  };
}

/** The entries now registered under these keys, or all of them, in the keys' order. */
export function foregroundEntries(keys: Iterable<string> = entries.keys()): ForegroundEntry[] {
  return [...keys].flatMap((key) => entries.get(key) ?? []);
}

function isRegistered(entry: ForegroundEntry): boolean {
  return entries.get(entry.key) === entry;
}

/**
 * Runs the entry unless its key is running already; then it runs once more afterwards. Gives the
 * end of the run that is at work, which may come long after its signal was aborted.
 */
export function startForegroundEntry(entry: ForegroundEntry): Promise<void> {
  if (!isRegistered(entry)) return Promise.resolve();
  const running = runs.get(entry.key);
  if (running) {
    running.queued = entry;
    return running.inFlight;
  }

  const controller = new AbortController();
  const timer = setTimeout(
    () => controller.abort('foreground_listener_timeout'),
    FOREGROUND_LISTENER_TIMEOUT_MS,
  );
  const inFlight = callListener(entry, controller.signal).then(() => {
    clearTimeout(timer);
    const queued = runs.get(entry.key)?.queued;
    runs.delete(entry.key);
    if (queued) void startForegroundEntry(queued);
  });
  runs.set(entry.key, { inFlight, controller });
  return inFlight;
}

async function callListener(entry: ForegroundEntry, signal: AbortSignal): Promise<void> {
  // Whoever started the run finishes first: it may still be telling others what has changed.
  await Promise.resolve();
  if (!isForeground() || signal.aborted || !isRegistered(entry)) return;
  try {
    await entry.listener(signal);
  } catch {
    // A failed refresh is its screen's business.
  }
}

/** Tells the running refreshers to stop, without waiting for them, and forgets their re-runs. */
export function abortForegroundRuns(reason: string): void {
  for (const run of [...runs.values()]) {
    run.queued = undefined;
    run.controller.abort(reason);
  }
}
