interface Timer {
  work: () => void;
  ms: number;
  repeats: boolean;
  dueAt: number;
  timeout?: NodeJS.Timeout;
}

export const FRAME_MS = 16;

/** The app's timers. As on Android, only those without a delay fire in the background. */
export class Timers {
  private readonly timers = new Map<number, Timer>();
  private lastId = 0;

  constructor(
    private readonly now: () => number,
    private readonly isPaused: () => boolean,
  ) {}

  add(work: () => void, ms: number, repeats = false): number {
    const id = ++this.lastId;
    const timer = { work, ms, repeats, dueAt: this.now() + ms };
    this.timers.set(id, timer);
    this.schedule(id, timer);
    return id;
  }

  readonly clear = (id: number): void => {
    clearTimeout(this.timers.get(id)?.timeout);
    this.timers.delete(id);
  };

  clearAll(): void {
    [...this.timers.keys()].forEach(this.clear);
  }

  /** Reschedules all timers. Call it when the clock has jumped or the app is in front again. */
  catchUp(): void {
    const soonestFirst = [...this.timers].sort(([, a], [, b]) => a.dueAt - b.dueAt);
    for (const [id, timer] of soonestFirst) this.schedule(id, timer);
  }

  private schedule(id: number, timer: Timer): void {
    clearTimeout(timer.timeout);
    timer.timeout = setTimeout(() => this.fire(id, timer), Math.max(0, timer.dueAt - this.now()));
  }

  private fire(id: number, timer: Timer): void {
    if (timer.ms > 0 && this.isPaused()) return;
    if (timer.repeats) {
      timer.dueAt = this.now() + timer.ms;
      this.schedule(id, timer);
    } else {
      this.timers.delete(id);
    }
    timer.work();
  }
}
