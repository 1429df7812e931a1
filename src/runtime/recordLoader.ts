import { heldState } from './heldState';

export type LoadResult<Data, Failure> =
  { readonly ok: true; readonly data: Data } | { readonly ok: false; readonly error: Failure };

/** Asks a service for the record. Never rejects. */
export type LoadRecord<Data, Failure> = (signal: AbortSignal) => Promise<LoadResult<Data, Failure>>;

export interface RecordState<Data, Failure> {
  /** The newest record. It stays while another load runs, and when one fails. */
  data?: Data | undefined;
  /** Why the latest load failed. It stays until a load succeeds or somebody retries. */
  error?: Failure | undefined;
  /** Somebody is waiting: for the first load, or for one that they asked for. */
  loading: boolean;
}

/** Loads one record again and again. A new load ends the one before, whose response is dropped. */
export class RecordLoader<Data, Failure = string> {
  readonly state = heldState<RecordState<Data, Failure>>({ loading: true });
  private request: AbortController | undefined;
  private newestLoad: Promise<void> | undefined;
  private loaded: LoadRecord<Data, Failure> | undefined;

  /** A form that is edited over the record follows each newer one. */
  constructor(private readonly onNewer: (data: Data) => void = () => undefined) {}

  /**
   * Loads without a sign of it, for when the record may be out of date. Resolves when the newest load
   * has ended, whoever started it.
   */
  refresh(load: LoadRecord<Data, Failure>): Promise<void> {
    this.close();
    const request = new AbortController();
    this.request = request;
    this.newestLoad = this.run(load, request);
    return this.newestLoad;
  }

  private async run(load: LoadRecord<Data, Failure>, request: AbortController): Promise<void> {
    const result = await load(request.signal);
    if (request !== this.request) return this.newestLoad;
    if (request.signal.aborted) return;
    this.loaded = result.ok ? load : undefined;
    if (result.ok) this.take(result.data);
    else this.state.change({ loading: false, error: result.error });
  }

  /** Loads unless the latest load was this one, and succeeded. */
  async refreshOnce(load: LoadRecord<Data, Failure>): Promise<void> {
    if (this.loaded !== load) await this.refresh(load);
  }

  /** Loads for somebody who pressed a button, and sees that something happens. */
  retry(load: LoadRecord<Data, Failure>): Promise<void> {
    this.state.change({ loading: true, error: undefined });
    return this.refresh(load);
  }

  /** Shows a newer record than one that is being loaded, such as the response to a write. */
  update(change: (data: Data) => Data): void {
    const { data } = this.state.read();
    if (data !== undefined) this.take(change(data));
  }

  /** The same for a record that comes from elsewhere, such as a store. */
  take(data: Data): void {
    this.close();
    this.onNewer(data);
    this.state.change({ data, error: undefined, loading: false });
  }

  close(): void {
    this.request?.abort();
  }
}
