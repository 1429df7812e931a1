import { mobileTelemetryId } from '../network/traceIds';
import { buildWebUrl } from '../network/webUrls';
import { EventQueue, isEventOfType, newEvent, type QueuedEvent } from './EventQueue';

const MOBILE_TELEMETRY_QUEUE_CAP = 25;
const MOBILE_TELEMETRY_TTL_MS = 604_800_000;
const REPEAT_WINDOW_MS = 30_000;
const UPLOAD_BATCH = 10;
const UPLOAD_TIMEOUT_MS = 5_000;

const ERROR_CODES = new Set<unknown>([
  'REACT_BOUNDARY',
  'UNHANDLED_ERROR',
  'UNHANDLED_REJECTION',
  'NETWORK_OFFLINE',
  'NETWORK_SERVER_CIRCUIT',
  'STARTUP_AUTH_UNAVAILABLE',
  'STARTUP_ROLE_TIMEOUT',
  'STARTUP_ROLE_UNAVAILABLE',
]);

/**
 * The only data that is sent about a failure: no message, no stack trace and nothing about the
 * user.
 */
interface MobileErrorEvent extends QueuedEvent<'mobile.error'> {
  readonly error_code: string;
  readonly platform: 'android';
}

const queue = new EventQueue({
  name: 'alpinix.telemetry.v1',
  capacity: MOBILE_TELEMETRY_QUEUE_CAP,
  timeToLiveMs: MOBILE_TELEMETRY_TTL_MS,
  isEvent: (value): value is MobileErrorEvent =>
    isEventOfType(value, 'mobile.error') && ERROR_CODES.has(value.error_code),
});

let lastCapture = { code: '', at: 0 };
let uploading: Promise<boolean> | undefined;

/**
 * Queues an error event for a known code; a repeat of the last code within half a minute is
 * dropped. The error itself is accepted for the callers' convenience and ignored.
 */
export async function captureMobileError(code: string, _error?: unknown): Promise<void> {
  if (!ERROR_CODES.has(code)) return;
  const now = Date.now();
  if (code === lastCapture.code && now - lastCapture.at < REPEAT_WINDOW_MS) return;
  lastCapture = { code, at: now };
  await queue.update(now, (events) => [
    ...events,
    {
      ...newEvent('mobile.error', now, mobileTelemetryId()),
      error_code: code,
      platform: 'android',
    },
  ]);
}

async function sendEvents(url: string, token: string, events: MobileErrorEvent[]) {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), UPLOAD_TIMEOUT_MS);
  try {
    const response = await fetch(url, {
      method: 'POST',
      headers: { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' },
      body: JSON.stringify({ events }),
      signal: controller.signal,
      credentials: 'omit',
    });
    return response.ok;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}

async function uploadOldest(url: string, token: string): Promise<boolean> {
  const now = Date.now();
  const events = (await queue.read(now)).slice(0, UPLOAD_BATCH);
  if (events.length === 0) return true;
  if (!(await sendEvents(url, token, events))) return false;
  const sent = new Set(events.map((event) => event.trace_id));
  await queue.update(Math.max(now, Date.now()), (stored) =>
    stored.filter((event) => !sent.has(event.trace_id)),
  );
  return true;
}

/**
 * Uploads the oldest queued events and removes them. Resolves to true when the server accepted them
 * or there were none, and never rejects. A call during an upload returns that upload's promise.
 */
export function flushMobileTelemetry(accessToken: string): Promise<boolean> {
  if (uploading) return uploading;
  const token = accessToken.trim();
  const url = buildWebUrl('/api/mobile/telemetry/errors');
  if (!token || !url.startsWith('https://')) return Promise.resolve(false);
  uploading = uploadOldest(url, token).finally(() => {
    uploading = undefined;
  });
  return uploading;
}
