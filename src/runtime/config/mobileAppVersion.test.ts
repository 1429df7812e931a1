/*
 * Checks the order of preference: the installed version, then the configured one, then an empty
 * string, where a version of only spaces counts as missing.
 */
import { configuredAppVersion, nativeAppVersion } from '@/platform/device/appInfo';

import { getMobileAppVersion } from './mobileAppVersion';

jest.mock('@/platform/device/appInfo');

test.each([
  [' 1.2.3 ', '1.0.0', '1.2.3'],
  ['  ', ' 1.0.0 ', '1.0.0'],
  [null, undefined, ''],
])('with the version %j installed and %j configured, returns %j', (native, configured, version) => {
  jest.mocked(nativeAppVersion).mockReturnValue(native);
  jest.mocked(configuredAppVersion).mockReturnValue(configured);
  expect(getMobileAppVersion()).toBe(version);
});
