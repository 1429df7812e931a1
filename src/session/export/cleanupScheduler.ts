import { clamp } from '@/domain/clamp';

/** The longest delay that timers support (a signed 32-bit integer), less a margin. */
const LONGEST_WAIT_MS = 2_147_000_000;

/** Runs keyed jobs at their deadlines, all with a single timer. */
export function createAccountExportCleanupScheduler() {
  const entries = new Map<string, { deadline: number; run: () => Promise<unknown> }>();
  let scheduled: { timer: ReturnType<typeof setTimeout>; deadline: number } | undefined;

  function arm(): void {
    const deadline = Math.min(...[...entries.values()].map((entry) => entry.deadline));
    if (scheduled?.deadline === deadline) return;
    clearTimeout(scheduled?.timer);
    scheduled = undefined;
    if (deadline === Infinity) return;
    const wait = clamp(deadline - Date.now(), 0, LONGEST_WAIT_MS);
    const fire = () => {
      scheduled = undefined;
      // Timers may fire slightly early, so the jobs are compared with the deadline instead of the
      // clock.
      void runDue(wait === LONGEST_WAIT_MS ? Date.now() : deadline);
    };
    scheduled = { timer: setTimeout(fire, wait), deadline };
  }

  async function runDue(time: number): Promise<void> {
    const due = [...entries].filter(([, { deadline }]) => deadline <= time);
    for (const [key] of due) entries.delete(key);
    arm();
    await Promise.allSettled(due.map(async ([, { run }]) => run()));
  }

  return {
    /** A key that is already scheduled keeps its earlier deadline but runs the new job. */
    schedule(key: string, deadline: number, run: () => Promise<unknown>): void {
      if (!Number.isSafeInteger(deadline) || deadline < 0) return;
      const earlier = Math.min(deadline, entries.get(key)?.deadline ?? deadline);
      entries.set(key, { deadline: earlier, run });
      arm();
    },
    cancel(key: string): void {
      entries.delete(key);
      arm();
    },
  };
}
