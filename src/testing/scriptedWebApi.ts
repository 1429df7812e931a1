// These functions need `jest.mock` for the web API client in the test.
import type { Fields } from '@/domain/fields';
import { classifyNetworkStatus } from '@/runtime/network/networkFailure';
import { fetchWebApi } from '@/runtime/network/webApiClient';

/** The next requests succeed with these response bodies. */
export function mockResponses(...bodies: object[]): void {
  for (const data of bodies) jest.mocked(fetchWebApi).mockResolvedValueOnce({ ok: true, data });
}

/** The request after those fails with this error. */
export function mockFailure(error: string, status = 409): void {
  const failure = classifyNetworkStatus(status);
  jest.mocked(fetchWebApi).mockResolvedValueOnce({ ok: false, error, status, failure });
}

export function sentRequests() {
  return jest.mocked(fetchWebApi).mock.calls.map(([path, request]) => ({
    path,
    headers: request?.headers,
    body: JSON.parse(String(request?.body ?? '{}')) as Fields,
  }));
}
