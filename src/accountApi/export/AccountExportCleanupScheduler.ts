import { clamp } from '@/domain/clamp';

/** The longest delay that timers support (a signed 32-bit integer), less a margin. */
const LONGEST_WAIT_MS = 2_147_000_000;

interface Job {
  readonly deadline: number;
  readonly run: () => Promise<unknown>;
}

/** Runs keyed jobs at their deadlines, all with a single timer. */
class AccountExportCleanupScheduler {
  private readonly jobs = new Map<string, Job>();
  private scheduled: { timer: ReturnType<typeof setTimeout>; deadline: number } | undefined;

  /** A key that is already scheduled keeps its earlier deadline but runs the new job. */
  schedule(key: string, deadline: number, run: Job['run']): void {
    if (!Number.isSafeInteger(deadline) || deadline < 0) return;
    const earlier = Math.min(deadline, this.jobs.get(key)?.deadline ?? deadline);
    this.jobs.set(key, { deadline: earlier, run });
    this.startTimer();
  }

  cancel(key: string): void {
    this.jobs.delete(key);
    this.startTimer();
  }

  private startTimer(): void {
    const deadline = Math.min(...[...this.jobs.values()].map((job) => job.deadline));
    if (this.scheduled?.deadline === deadline) return;
    clearTimeout(this.scheduled?.timer);
    this.scheduled = undefined;
    if (deadline === Infinity) return;
    const wait = clamp(deadline - Date.now(), 0, LONGEST_WAIT_MS);
    const fire = () => {
      this.scheduled = undefined;
      // Timers may fire slightly early, so the jobs are compared with the deadline instead of the
      // clock.
      void this.runDue(wait === LONGEST_WAIT_MS ? Date.now() : deadline);
    };
    this.scheduled = { timer: setTimeout(fire, wait), deadline };
  }

  private async runDue(time: number): Promise<void> {
    const due = [...this.jobs].filter(([, { deadline }]) => deadline <= time);
    for (const [key] of due) this.jobs.delete(key);
    this.startTimer();
    await Promise.allSettled(due.map(async ([, { run }]) => run()));
  }
}

export function createAccountExportCleanupScheduler(): AccountExportCleanupScheduler {
  return new AccountExportCleanupScheduler();
}
