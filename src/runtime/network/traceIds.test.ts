import { randomUuid } from '@/platform/randomUuid';

import { createMobileTraceHeaders, mobileTelemetryId } from './traceIds';

jest.mock('@/platform/randomUuid', () => ({ randomUuid: jest.fn() }));

const GIVEN = '0f8fad5b-d9cb-469f-a165-70867728950e';
const FRESH = '7c9e6679-7425-40de-944b-e07fc1f90ae7';
const FALLBACK = '00000000-0000-4000-8000-000000000000';

it('accepts random UUIDs and replaces every other id', () => {
  jest.mocked(randomUuid).mockReturnValue(FRESH);
  expect(mobileTelemetryId(` ${GIVEN.toUpperCase()} `)).toBe(GIVEN);
  for (const other of [
    null,
    '',
    `${GIVEN}0`,
    GIVEN.replace('-4', '-1'),
    GIVEN.replace('-a', '-c'),
  ]) {
    expect(mobileTelemetryId(other)).toBe(FRESH);
  }
  expect(createMobileTraceHeaders(GIVEN)).toEqual({
    'x-alpinix-trace-id': GIVEN,
    'x-alpinix-request-id': FRESH,
  });
  jest.mocked(randomUuid).mockImplementation(() => {
    throw new Error('No randomness');
  });
  expect(mobileTelemetryId()).toBe(FALLBACK);
});
