import { clamp } from '@/domain/clamp';
import { oneOf } from '@/domain/fields';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import type { BookingApiResult, BookingFailure } from '../bookingApi';
import type { PaymentReturnLocator, PaymentReturnStatus } from '../paymentTypes';

export type PaymentPhase = 'pending' | 'paid' | 'failed' | 'cancelled' | 'unknown';

export interface PaymentReturnUpdate {
  phase: PaymentPhase;
  /** The latest that was received. */
  status: PaymentReturnStatus | null;
  /** The ten minutes are over. */
  exhausted?: true;
  /** Of a failure that asking again would not mend. */
  error?: string;
}

type Answer = BookingApiResult<PaymentReturnStatus>;
type Listener = (update: PaymentReturnUpdate) => void;

const FIRST_WAITS_MS = [2_000, 3_000, 5_000, 8_000, 15_000, 30_000];
/** Spread at random, so that many devices do not ask in step. */
const LATER_WAIT_MS = { least: 25_000, spread: 5_000 };
const HINTED_WAIT_MS = { least: 2_000, most: 30_000 };
const OFFLINE_WAIT_MS = 15_000;
const DEADLINE_MS = 600_000;

const FINAL_PHASES = ['paid', 'failed', 'cancelled'] as const;
const PASSING_FAILURES = ['offline', 'timeout', 'aborted', 'rate_limited', 'server'];

function isTransient({ status, failure }: BookingFailure): boolean {
  if (status !== undefined && (status === 0 || status === 429 || status >= 500)) return true;
  return PASSING_FAILURES.includes(failure ?? '');
}

function waitAfter(polls: number, hintMs = 0): number {
  if (hintMs > 0) return clamp(hintMs, HINTED_WAIT_MS.least, HINTED_WAIT_MS.most);
  const { least, spread } = LATER_WAIT_MS;
  return FIRST_WAITS_MS[polls - 1] ?? least + Math.floor(Math.random() * (spread + 1));
}

const isInFront = () => mobileNetworkRuntime.snapshot().foreground;

/** Asks after one payment until it is final: only in the foreground, one request at a time. */
class Poller {
  readonly listeners = new Set<Listener>();
  last: PaymentReturnUpdate | undefined;

  private readonly deadline = Date.now() + DEADLINE_MS;
  private readonly registrations: (() => void)[];
  private polls = 0;
  /** Rises whenever the app leaves the foreground, which spoils the answer that is on its way. */
  private generation = 0;
  private inFlight = false;
  private finished = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    key: string,
    private readonly ask: () => Promise<Answer>,
  ) {
    this.registrations = [
      mobileNetworkRuntime.subscribeLifecycle(`payment-return:lifecycle:${key}`, (foreground) => {
        if (foreground) return;
        this.generation += 1;
        clearTimeout(this.timer);
      }),
      mobileNetworkRuntime.subscribeForeground(`payment-return:foreground:${key}`, () =>
        this.run(),
      ),
    ];
  }

  async run(): Promise<void> {
    if (this.finished || this.inFlight || !isInFront()) return;
    const { generation } = this;
    this.inFlight = true;
    this.polls += 1;
    const answer = await this.ask();
    this.inFlight = false;
    if (this.finished) return;
    if (generation === this.generation) this.take(answer);
    else await this.run();
  }

  retire(): void {
    this.finished = true;
    clearTimeout(this.timer);
    this.registrations.forEach((end) => end());
  }

  private take(answer: Answer): void {
    const status = answer.ok ? answer.data : (this.last?.status ?? null);
    if (answer.ok) {
      const phase = oneOf(FINAL_PHASES, answer.data.paymentStatus);
      if (phase) return this.finish({ phase, status });
      return this.goOn(status);
    }
    if (!isTransient(answer)) return this.finish({ phase: 'unknown', status, error: answer.error });
    this.goOn(status, answer.failure === 'offline' ? OFFLINE_WAIT_MS : answer.retryAfterMs);
  }

  private goOn(status: PaymentReturnStatus | null, hintMs?: number): void {
    this.broadcast({ phase: 'pending', status });
    if (this.finished) return;
    clearTimeout(this.timer);
    const left = this.deadline - Date.now();
    if (left <= 0) return this.finish({ phase: 'unknown', status, exhausted: true });
    this.timer = setTimeout(() => void this.run(), Math.min(waitAfter(this.polls, hintMs), left));
  }

  private finish(update: PaymentReturnUpdate): void {
    this.retire();
    this.broadcast(update);
  }

  private broadcast(update: PaymentReturnUpdate): void {
    this.last = update;
    [...this.listeners].forEach((listener) => listener(update));
  }
}

const pollers = new Map<string, Poller>();

/**
 * Follows a payment's return. All listeners of one return share a poller, which keeps its last
 * word, also a final one, until the last of them has left.
 */
export function subscribePaymentReturnPolling(
  locator: PaymentReturnLocator,
  fetchStatus: (locator: PaymentReturnLocator) => Promise<Answer>,
  listener: Listener,
): () => void {
  const key = [locator.orderId, locator.sessionId, locator.result].join('\0');
  const poller = pollers.get(key) ?? new Poller(key, () => fetchStatus(locator));
  pollers.set(key, poller);
  // The same function may listen twice.
  const subscription: Listener = (update) => listener(update);
  poller.listeners.add(subscription);
  if (poller.last) listener(poller.last);
  else void poller.run();

  return () => {
    if (!poller.listeners.delete(subscription) || poller.listeners.size > 0) return;
    poller.retire();
    pollers.delete(key);
  };
}
