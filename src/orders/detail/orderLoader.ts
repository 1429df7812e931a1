import { heldState } from '@/runtime/heldState';

import { fetchOrderDetail, fetchOrderStatus } from '../ordersService';
import type { OrderDetail } from '../orderTypes';

/** The waits before each look at a refund that is under way. */
const REFUND_CHECK_DELAYS_MS = [2_500, 4_000, 4_000, 5_000, 5_000, 5_000];

/** Keeps one order. Once it is there it stays, until a newer answer takes its place. */
export class OrderLoader {
  /** Neither an order nor an error: the first load is under way. */
  readonly state = heldState<{ order?: OrderDetail; error?: string | undefined }>({});
  private loads = 0;

  constructor(private readonly orderId: string) {}

  /** Gives the code of a failure that the state does not show, because the order stays there. */
  async load(locale: string): Promise<string | undefined> {
    const load = ++this.loads;
    this.state.change({ error: undefined });
    const result = await fetchOrderDetail(this.orderId, locale);
    if (load !== this.loads) return undefined;
    if (!result.ok && this.state.read().order) return result.error;
    this.state.change(result.ok ? { order: result.data } : { error: result.error });
    return undefined;
  }

  /** Looks a few times whether the refund has settled, and fails quietly. Gives what stops it. */
  watchRefund(locale: string): () => void {
    let isStopped = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    const settledOrder = async () => {
      const status = await fetchOrderStatus(this.orderId);
      if (isStopped || !status.ok || status.data.orderStatus === 'refund_processing') return;
      const detail = await fetchOrderDetail(this.orderId, locale);
      return detail.ok ? detail.data : undefined;
    };
    const check = async (laterDelays: number[]) => {
      const order = await settledOrder();
      if (isStopped) return;
      if (!order) return plan(laterDelays);
      this.loads += 1;
      this.state.change({ order });
    };
    const plan = ([delay, ...laterDelays]: number[]): void => {
      if (delay !== undefined) timer = setTimeout(() => void check(laterDelays), delay);
    };

    plan(REFUND_CHECK_DELAYS_MS);
    return () => {
      isStopped = true;
      clearTimeout(timer);
    };
  }
}
