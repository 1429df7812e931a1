import { DAY_MS, MINUTE_MS } from '@/domain/durations';
import { ObservableState } from '@/runtime/ObservableState';

import { cancelOrder, fetchOrderCancellationPreview } from '../../ordersApi';
import type { CancellationPreview } from '../../records/cancellation';

interface CancellationState {
  phase: 'loading' | 'ready' | 'blocked' | 'accepted' | 'failed' | 'submitting';
  preview: CancellationPreview | undefined;
  error: string | undefined;
  acknowledged: boolean;
  /** True when the preview has replaced one that the learner had seen. */
  refreshed: boolean;
}

const UNOPENED: CancellationState = {
  phase: 'loading',
  preview: undefined,
  error: undefined,
  acknowledged: false,
  refreshed: false,
};

/** Ensures that the preview has expired on the server, too. */
const EXPIRY_MARGIN_MS = 50;
/** Shorter than the time that the server gives learners to read a preview. */
const TOO_SHORT_TO_READ_MS = MINUTE_MS;
/** Timers with a longer delay would overflow and fire immediately. */
const LONGEST_TIMER_MS = 24 * DAY_MS;

export function canConfirm({ phase, preview, acknowledged }: CancellationState): boolean {
  return phase === 'ready' && acknowledged && Boolean(preview?.previewToken);
}

/** Cancels an order only on exactly the terms that the learner has seen and accepted. */
export class CancellationFlow {
  readonly state = new ObservableState(UNOPENED);
  private loads = 0;
  private expiry: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly orderId: string) {}

  open(): void {
    this.state.change(UNOPENED);
    void this.load();
  }

  /** Ignores the response of a request in progress. */
  stop(): void {
    this.loads += 1;
    clearTimeout(this.expiry);
  }

  readonly refresh = (): Promise<void> => {
    this.state.change({ refreshed: true });
    return this.load();
  };

  readonly acknowledge = (acknowledged: boolean): void => this.state.change({ acknowledged });

  /**
   * Resolves to the preview on whose terms the order was cancelled, or to undefined if it was not.
   */
  async confirm(): Promise<CancellationPreview | undefined> {
    const before = this.state.read();
    const { preview } = before;
    if (!preview || !canConfirm(before)) return undefined;
    this.stop();
    const begun = this.loads;
    this.state.change({ phase: 'submitting', error: undefined });

    const result = await cancelOrder({ ...preview, orderId: preview.orderId || this.orderId });
    if (result.ok && result.data.success) {
      this.state.change({ phase: 'accepted' });
      return preview;
    }
    if (begun !== this.loads) return undefined;
    const { status, error } = result.ok ? result.data : { status: '', error: result.error };
    if (status === 'stale' || (!result.ok && error === 'PREVIEW_STALE')) await this.refresh();
    // The refund that the preview promised is no longer possible.
    else if (status === 'blocked') this.state.change({ phase: status, error, preview: undefined });
    else this.state.change({ phase: 'failed', error });
    return undefined;
  }

  private async load({ afterExpiry = false } = {}): Promise<void> {
    this.stop();
    const load = this.loads;
    this.state.change({ phase: 'loading', error: undefined, acknowledged: false });
    const result = await fetchOrderCancellationPreview(this.orderId);
    if (load !== this.loads) return;
    if (!result.ok) {
      this.state.change({ phase: 'failed', error: result.error, preview: undefined });
      return;
    }
    const preview = result.data;
    const verdict = preview.canExecute ? 'ready' : 'blocked';
    const phase = preview.status === 'accepted' ? 'accepted' : verdict;
    this.state.change({ phase, preview });
    if (phase === 'ready') this.refreshAtExpiry(preview, afterExpiry);
  }

  private refreshAtExpiry({ expiresAt }: CancellationPreview, afterExpiry: boolean): void {
    const leftMs = Date.parse(expiresAt) - Date.now();
    // A new preview that is also about to expire means that the device's clock is fast. Stop
    // refreshing then, or the learner could never accept one: the server still refuses a preview
    // that has really expired.
    const isClockFast = afterExpiry && leftMs < TOO_SHORT_TO_READ_MS;
    if (Number.isNaN(leftMs) || leftMs > LONGEST_TIMER_MS || isClockFast) return;
    this.expiry = setTimeout(
      () => {
        this.state.change({ refreshed: true });
        void this.load({ afterExpiry: true });
      },
      Math.max(0, leftMs) + EXPIRY_MARGIN_MS,
    );
  }
}
