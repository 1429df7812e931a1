import { ObservableState } from './ObservableState';

export type LoadResult<Data, Failure> =
  { readonly ok: true; readonly data: Data } | { readonly ok: false; readonly error: Failure };

/** Loads the record from a service. Never rejects. */
export type LoadRecord<Data, Failure> = (signal: AbortSignal) => Promise<LoadResult<Data, Failure>>;

export interface RecordState<Data, Failure> {
  /** The latest record. It stays while another load runs, and when one fails. */
  data?: Data | undefined;
  /** Why the latest load failed. It stays until a load succeeds or the user retries. */
  error?: Failure | undefined;
  /** Whether the user is waiting: for the first load, or for a retry. */
  loading: boolean;
}

/** Loads a record and reloads it. A new load aborts the one before, whose response is ignored. */
export class RecordLoader<Data, Failure = string> {
  readonly state = new ObservableState<RecordState<Data, Failure>>({ loading: true });
  private request: AbortController | undefined;
  private newestLoad: Promise<void> | undefined;
  private loaded: LoadRecord<Data, Failure> | undefined;

  /** `onNewer` is called with each newer record, for example to update a form that edits it. */
  constructor(private readonly onNewer: (data: Data) => void = () => undefined) {}

  /**
   * Reloads without showing it, when the record may be out of date. Resolves when the latest load has
   * ended, even if another caller started it.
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

  /** Loads, unless the latest load succeeded and used the same function. */
  async refreshOnce(load: LoadRecord<Data, Failure>): Promise<void> {
    if (this.loaded !== load) await this.refresh(load);
  }

  /** Loads for a user who pressed a button, and shows the progress. */
  retry(load: LoadRecord<Data, Failure>): Promise<void> {
    this.state.change({ loading: true, error: undefined });
    return this.refresh(load);
  }

  /**
   * Changes the record, for example after a write, and ignores an older one that is still being
   * loaded.
   */
  update(change: (data: Data) => Data): void {
    const { data } = this.state.read();
    if (data !== undefined) this.take(change(data));
  }

  /** Replaces the record with one from another source, such as a store. */
  take(data: Data): void {
    this.close();
    this.onNewer(data);
    this.state.change({ data, error: undefined, loading: false });
  }

  close(): void {
    this.request?.abort();
  }
}
