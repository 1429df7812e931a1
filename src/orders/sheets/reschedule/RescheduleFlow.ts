import type { ApiResult } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';

import { slotsByDate } from '../../orderFormat';
import { fetchRescheduleAvailability, previewReschedule, submitReschedule } from '../../ordersApi';
import type { OrderDetail } from '../../orderTypes';
import type { OpenSlot, ReschedulePreview } from '../../records/reschedule';
import { classifyReschedulePriceChange, railDateKeys } from './rescheduleRules';

export interface RescheduleState {
  step: 1 | 2;
  selectedDate: string | undefined;
  /** The coach's free slots, grouped by their date in the time zone. */
  available: Map<string, OpenSlot[]>;
  /** In the order in which they were selected. */
  chosen: OpenSlot[];
  orderHours: number;
  zone: string;
  loading: boolean;
  /** Why the free slots could not be loaded. */
  loadError: string | undefined;
  preview: ReschedulePreview | undefined;
  /** True while requesting the price or sending the request. */
  busy: boolean;
  error: string | undefined;
}

type Price = Pick<OrderDetail, 'payableAmount' | 'currency'>;

const FRESH_RUN = {
  step: 1,
  selectedDate: undefined,
  preview: undefined,
  error: undefined,
  loading: true,
  loadError: undefined,
} as const;

const UNUSABLE_PRICE = 'PRICE_PREVIEW_INVALID';

export const priceChangeOf = (order: Price, preview: ReschedulePreview | undefined) =>
  classifyReschedulePriceChange({
    originalPayable: order.payableAmount,
    newPayable: preview?.newPayableAmount,
    orderCurrency: order.currency,
    previewCurrency: preview?.currency,
  });

/** Lets a learner select other times, see their price and request them from the coach. */
export class RescheduleFlow {
  readonly dates = railDateKeys(Date.now());
  readonly state = new ObservableState<RescheduleState>({
    ...FRESH_RUN,
    available: new Map(),
    chosen: [],
    orderHours: 0,
    zone: '',
    busy: false,
  });
  private runs = 0;

  constructor(
    private readonly orderId: string,
    private readonly resortZone: string,
  ) {}

  async open(): Promise<void> {
    const run = ++this.runs;
    this.state.change({ ...FRESH_RUN, chosen: [] });
    const [first = ''] = this.dates;
    const result = await fetchRescheduleAvailability(this.orderId, first, this.dates.at(-1));
    if (run !== this.runs) return;
    if (!result.ok) {
      this.state.change({ loading: false, loadError: result.error, available: new Map() });
      return;
    }
    const { slots, resortTimezone, originalHours: orderHours } = result.data;
    const zone = resortTimezone || this.resortZone;
    const available = slotsByDate(slots, zone);
    const selectedDate = this.dates.find((date) => available.has(date));
    this.state.change({ loading: false, available, zone, orderHours, selectedDate });
  }

  readonly selectDate = (selectedDate: string): void => this.state.change({ selectedDate });

  readonly toggle = (slot: OpenSlot): void => {
    const { chosen, busy } = this.state.read();
    // The price that is being loaded would no longer match the selected slots.
    if (busy) return;
    const others = chosen.filter(({ id }) => id !== slot.id);
    this.state.change({ chosen: others.length < chosen.length ? others : [...chosen, slot] });
  };

  readonly back = (): void => this.state.change({ step: 1 });

  async goConfirm(order: Price): Promise<void> {
    const preview = await this.send(previewReschedule);
    if (!preview) return;
    const isUsable = priceChangeOf(order, preview).kind !== 'invalid';
    this.state.change(isUsable ? { preview, step: 2 } : { error: UNUSABLE_PRICE });
  }

  /** Resolves to whether the server accepted the request. */
  async submit(order: Price): Promise<boolean> {
    if (priceChangeOf(order, this.state.read().preview).kind === 'invalid') {
      this.state.change({ error: UNUSABLE_PRICE });
      return false;
    }
    return (await this.send(submitReschedule)) !== undefined;
  }

  private async send<Data>(
    call: (...request: Parameters<typeof submitReschedule>) => Promise<ApiResult<Data>>,
  ): Promise<Data | undefined> {
    const { busy, chosen } = this.state.read();
    if (busy) return undefined;
    this.state.change({ busy: true, error: undefined });
    const slots = chosen.map(({ start, end }) => ({ start, end }));
    const slotIds = chosen.map(({ id }) => id);
    const result = await call(this.orderId, slots, slotIds);
    this.state.change({ busy: false, error: result.ok ? undefined : result.error });
    return result.ok ? result.data : undefined;
  }
}
