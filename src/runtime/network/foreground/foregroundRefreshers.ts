import { isForeground } from './appLifecycle';

export const FOREGROUND_LISTENER_TIMEOUT_MS = 2_000;

export type ForegroundListener = (signal: AbortSignal) => unknown;

/** One registration, compared by identity to find out whether it was replaced. */
export interface ForegroundEntry {
  readonly key: string;
  readonly listener: ForegroundListener;
}

interface ForegroundRun {
  readonly inFlight: Promise<void>;
  readonly controller: AbortController;
  /** The entry to run once this run has ended. */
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

/** The entries registered under these keys, or all of them, in the order of the keys. */
export function foregroundEntries(keys: Iterable<string> = entries.keys()): ForegroundEntry[] {
  return [...keys].flatMap((key) => entries.get(key) ?? []);
}

function isRegistered(entry: ForegroundEntry): boolean {
  return entries.get(entry.key) === entry;
}

/**
 * Runs the entry, or queues it to run afterwards if its key is already running. The promise settles
 * when the current run ends, which may be long after its signal was aborted.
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
  // The caller finishes first: it may still be notifying others of the change.
  await Promise.resolve();
  if (!isForeground() || signal.aborted || !isRegistered(entry)) return;
  try {
    await entry.listener(signal);
  } catch {
    // Screens handle their own failed refreshes.
  }
}

/** Aborts the running refreshers without waiting for them, and drops the queued ones. */
export function abortForegroundRuns(reason: string): void {
  for (const run of [...runs.values()]) {
    run.queued = undefined;
    run.controller.abort(reason);
  }
}
