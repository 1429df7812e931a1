/*
 * Keeps an in-memory log of requests and, separately, the latest JSON body for each method and
 * path. `note` wraps the handler: it reads the body first, runs the handler, then logs the
 * resulting status. `list` and `lastBody` read the two stores, which `clear` empties together.
 */
import { isRecord } from '../core/json';
import type { Call } from '../hosted/call';

export interface SentCall {
  at: string;
  method: string;
  path: string;
  query: string;
  status: number;
}

const MAX_CALLS = 500;
const CONFIDENTIAL_PATH = '/auth/v1/';
/**
 * Tested against field names, not values. `code` counts only as the whole name, so `countryCode`
 * passes while `accessToken` matches.
 */
const CONFIDENTIAL_FIELD =
  /password|documentNumber|beneficiary|account_(number|identifier)|token|secret|^(otp|code|nonce)$|(otp|verification).?code/i;

function isConfidential(value: unknown): boolean {
  if (Array.isArray(value)) return value.some(isConfidential);
  if (!isRecord(value)) return false;
  return Object.entries(value).some(
    ([name, inner]) => CONFIDENTIAL_FIELD.test(name) || isConfidential(inner),
  );
}

/**
 * Records the received requests, and the last body sent to each path unless it contains something
 * secret.
 */
export class SentCalls {
  private calls: SentCall[] = [];
  private readonly bodies = new Map<string, unknown>();

  async note(call: Call, handle: () => Promise<void>): Promise<void> {
    const { method, path } = call.req;
    const isSecret = path.startsWith(CONFIDENTIAL_PATH);
    const at = new Date().toISOString();
    if (!isSecret && call.req.header('content-type')?.includes('json')) {
      // Hono caches the body, so the handler can still read it. Malformed JSON becomes undefined
      // and leaves the body kept earlier.
      const body: unknown = await call.req.json().catch(() => undefined);
      if (body !== undefined && !isConfidential(body)) this.bodies.set(`${method} ${path}`, body);
    }
    await handle();
    const query = isSecret ? '' : new URL(call.req.url).search;
    this.calls.push({ at, method, path, query, status: call.res.status });
    // Keeps the newest 500 entries.
    this.calls = this.calls.slice(-MAX_CALLS);
  }

  list(path: string | undefined): SentCall[] {
    return this.calls.filter((call) => !path || call.path === path);
  }

  lastBody(method: string, path: string): unknown {
    return this.bodies.get(`${method} ${path}`);
  }

  clear(): void {
    this.calls = [];
    this.bodies.clear();
  }
}
