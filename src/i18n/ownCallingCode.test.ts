/*
 * Checks that the phone's region selects the calling code, with a simulated device. An unknown
 * region such as XX and a missing one both fall back to +86.
 */
import { preferredLocales } from '@/platform/device/deviceLocales';

import { ownCallingCode } from './ownCallingCode';

jest.mock('@/platform/device/deviceLocales', () => ({ preferredLocales: jest.fn() }));

test.each([
  ['FR', '+33'],
  ['CA', '+1'],
  ['KZ', '+7'],
  ['XX', '+86'],
  [null, '+86'],
])('on a phone of the region %s, numbers begin with %s', (regionCode, code) => {
  jest.mocked(preferredLocales).mockReturnValue([{ languageTag: 'en', regionCode }]);
  expect(ownCallingCode()).toBe(code);
});
