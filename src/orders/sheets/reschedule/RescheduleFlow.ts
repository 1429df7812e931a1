import { type ApiResult, isRefusal } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';

import { dateKeyInTz, slotsByDate } from '../../orderFormat';
import { fetchRescheduleAvailability, previewReschedule, submitReschedule } from '../../ordersApi';
import type { OrderDetail, OrderSlot } from '../../orderTypes';
import type { OpenSlot, ReschedulePreview } from '../../records/reschedule';
import { classifyReschedulePriceChange, isSameTime, railDateKeys } from './rescheduleRules';

export interface RescheduleState {
  step: 1 | 2;
  /** The dates that can be selected. */
  dates: string[];
  selectedDate: string | undefined;
  /** The coach's free slots and those of the order, grouped by their date in the time zone. */
  available: Map<string, OpenSlot[]>;
  /** Whether times of the order are on offer, too, so that some of its lessons can stay. */
  canKeepTimes: boolean;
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
  /** Whether the error is the server's refusal, and not a lost response. */
  isRefused: boolean;
}

type Price = Pick<OrderDetail, 'payableAmount' | 'currency'>;

const LOADING = { step: 1, preview: undefined, loading: true, loadError: undefined } as const;

/** Somebody else was faster, so the times must be loaded again. */
const OUTDATED_TIMES = ['SLOT_ALREADY_BOOKED', 'SLOT_NOT_FOUND'];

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
  readonly state = new ObservableState<RescheduleState>({
    ...LOADING,
    dates: [],
    selectedDate: undefined,
    available: new Map(),
    canKeepTimes: false,
    chosen: [],
    orderHours: 0,
    zone: '',
    busy: false,
    error: undefined,
    isRefused: false,
  });
  private runs = 0;
  private booked: readonly OrderSlot[] = [];
  private isFresh = true;

  constructor(
    private readonly orderId: string,
    private readonly resortZone: string,
  ) {}

  open(booked: readonly OrderSlot[]): void {
    this.booked = booked;
    this.isFresh = true;
    this.state.change({ chosen: [], selectedDate: undefined, error: undefined });
    void this.load();
  }

  /** Loads the free times. Selected ones that are no longer free are removed. */
  readonly load = async (): Promise<void> => {
    const run = ++this.runs;
    const lessonDates = this.booked.map(({ start }) => dateKeyInTz(start, this.resortZone));
    const dates = railDateKeys(Date.now(), lessonDates);
    this.state.change({ ...LOADING, dates });
    const [first = ''] = dates;
    const result = await fetchRescheduleAvailability(this.orderId, first, dates.at(-1));
    if (run !== this.runs) return;
    if (!result.ok) {
      this.state.change({ loading: false, loadError: result.error, available: new Map() });
      return;
    }
    const { resortTimezone, originalHours: orderHours } = result.data;
    const zone = resortTimezone || this.resortZone;
    const { slots, own } = this.sort(result.data.slots);
    const available = slotsByDate(slots, zone);
    const { chosen, selectedDate: wanted = lessonDates[0] ?? '' } = this.state.read();
    const openDates = dates.filter((date) => available.has(date));
    this.state.change({
      loading: false,
      available,
      canKeepTimes: own.length > 0,
      zone,
      orderHours,
      chosen: this.isFresh ? own : slots.filter(({ id }) => chosen.some((slot) => slot.id === id)),
      selectedDate: openDates.find((date) => date >= wanted) ?? openDates[0],
    });
    this.isFresh = false;
  };

  /**
   * Of several booked lessons, each can be kept, and all are selected at first. A single one can only
   * be replaced.
   */
  private sort(slots: OpenSlot[]) {
    const isOwn = (slot: OpenSlot) => this.booked.some((lesson) => isSameTime(lesson, slot));
    return this.booked.length > 1
      ? { slots, own: slots.filter(isOwn) }
      : { slots: slots.filter((slot) => !isOwn(slot)), own: [] };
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
    this.state.change({
      busy: false,
      error: result.ok ? undefined : result.error,
      isRefused: !result.ok && isRefusal(result),
    });
    if (!result.ok && OUTDATED_TIMES.includes(result.error)) void this.load();
    return result.ok ? result.data : undefined;
  }
}
