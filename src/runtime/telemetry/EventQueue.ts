import { normalizeTraceId } from '../network/traceIds';
import { StoredRecord } from '../storage/StoredRecord';

const MOBILE_TELEMETRY_SCHEMA_VERSION = 1;

/** The fields that every queued event has. */
export interface QueuedEvent<Type extends string> {
  readonly schema_version: typeof MOBILE_TELEMETRY_SCHEMA_VERSION;
  readonly event_type: Type;
  readonly occurred_at: string;
  readonly trace_id: string;
}

export function newEvent<Type extends string>(
  type: Type,
  at: number,
  traceId: string,
): QueuedEvent<Type> {
  return {
    schema_version: MOBILE_TELEMETRY_SCHEMA_VERSION,
    event_type: type,
    occurred_at: new Date(at).toISOString(),
    trace_id: traceId,
  };
}

/** Whether a stored value is an event of this type. Its own fields are not checked. */
export function isEventOfType<Type extends string>(
  value: unknown,
  type: Type,
): value is QueuedEvent<Type> & Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false;
  const event: Partial<Record<keyof QueuedEvent<Type>, unknown>> = value;
  return (
    event.schema_version === MOBILE_TELEMETRY_SCHEMA_VERSION &&
    event.event_type === type &&
    typeof event.occurred_at === 'string' &&
    typeof event.trace_id === 'string' &&
    normalizeTraceId(event.trace_id) === event.trace_id.toLowerCase()
  );
}

interface EventQueueOptions<Event> {
  name: 'alpinix.telemetry.startup.v1' | 'alpinix.telemetry.v1';
  capacity: number;
  timeToLiveMs: number;
  isEvent: (value: unknown) => value is Event;
}

/**
 * A short list of recent events, oldest first, that survives a restart. Invalid, expired and future
 * events are ignored. Storage failures lose events, but are never thrown.
 */
export class EventQueue<Event extends QueuedEvent<string>> {
  private readonly record;

  constructor(private readonly options: EventQueueOptions<Event>) {
    const { name, isEvent } = options;
    this.record = new StoredRecord({
      name,
      read: (stored) => (Array.isArray(stored) ? stored.filter(isEvent) : []),
    });
  }

  /** The events at this time, after all earlier updates are written. */
  async read(now: number): Promise<Event[]> {
    return this.recent(now, await this.record.read());
  }

  /** Resolves when the changed list is written. */
  async update(now: number, change: (events: Event[]) => Event[]): Promise<void> {
    await this.record.change((events) =>
      change(this.recent(now, events)).slice(-this.options.capacity),
    );
  }

  private recent(now: number, events: Event[] = []): Event[] {
    const { capacity, timeToLiveMs } = this.options;
    const isRecent = (event: Event) => {
      const age = now - Date.parse(event.occurred_at);
      return age >= 0 && age <= timeToLiveMs;
    };
    return events.filter(isRecent).slice(-capacity);
  }
}
