/**
 * A signal that aborts when the outer one does, when `abort` is called, or when the time is up.
 * `timedOut` tells a timeout from the other causes, because signals on the phone do not carry their
 * reason.
 */
export class TimedSignal {
  private readonly controller = new AbortController();
  readonly signal = this.controller.signal;
  private readonly timer: ReturnType<typeof setTimeout>;
  private hasTimedOut = false;

  constructor(
    private readonly outer: AbortSignal | null | undefined,
    milliseconds: number,
    timeoutReason: string,
  ) {
    if (outer?.aborted) this.follow();
    outer?.addEventListener('abort', this.follow, { once: true });
    this.timer = setTimeout(() => {
      this.hasTimedOut = !this.signal.aborted;
      this.abort(timeoutReason);
    }, milliseconds);
  }

  timedOut(): boolean {
    return this.hasTimedOut;
  }

  abort(reason: string): void {
    this.controller.abort(reason);
  }

  release(): void {
    clearTimeout(this.timer);
    this.outer?.removeEventListener('abort', this.follow);
  }

  private readonly follow = (): void => this.controller.abort(this.outer?.reason);
}
