import { randomUuid } from '@/platform/randomUuid';

export const MOBILE_TRACE_HEADER = 'x-alpinix-trace-id';
const MOBILE_REQUEST_HEADER = 'x-alpinix-request-id';
const CORRELATION_HEADERS = [MOBILE_TRACE_HEADER, 'x-correlation-id', 'x-request-id'];

const VERSION_4_UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
const FALLBACK_ID = '00000000-0000-4000-8000-000000000000';

/** Returns the value in lower case if it is a random UUID, the only format that is sent. */
export function normalizeTraceId(value: string | null | undefined): string | undefined {
  const id = value?.trim().toLowerCase() ?? '';
  return VERSION_4_UUID.test(id) ? id : undefined;
}

export function mobileTelemetryId(value?: string | null): string {
  const given = normalizeTraceId(value);
  if (given) return given;
  try {
    return randomUuid();
  } catch {
    return FALLBACK_ID;
  }
}

/** The trace headers of one request: the caller's trace id if it is valid, and a new request id. */
export function createMobileTraceHeaders(traceId?: string | null): Record<string, string> {
  return {
    [MOBILE_TRACE_HEADER]: mobileTelemetryId(traceId),
    [MOBILE_REQUEST_HEADER]: mobileTelemetryId(),
  };
}

/** Returns the server's id for a request and its response. */
export function correlationIdOf(headers: Headers): string | undefined {
  const named = CORRELATION_HEADERS.map((name) => headers.get(name)?.trim()).find(Boolean);
  return normalizeTraceId(named);
}
