/*
 * Checks under a mocked preview configuration that the update check, the link parser and the
 * launch link check all accept the same origin and refuse the other one.
 */
import { evaluateMinimumVersion } from '@/runtime/release/minimumVersion';

import { pageOfLink } from './linking';
import { isValidExplicitNavigationUrl } from './restore/explicitLinks';

jest.mock('@/runtime/config/mobileEnv', () => ({
  env: { deploymentEnvironment: 'preview', webBaseUrl: 'https://preview.tarnova.example/' },
}));

test.each([
  ['https://preview.tarnova.example', true],
  ['https://tarnova.example', false],
])('a preview build accepts links and downloads from %s: %s', (origin, isOwn) => {
  const android = {
    minimumVersion: '2.0.0',
    storeUrl: 'https://play.google.com/store/apps/details?id=com.tarnova.app',
    directApkUrl: `${origin}/api/download/android`,
  };
  const policy = { enforce: true, releaseStage: 'released', android };
  // Version 1.0.0 is below the minimum and the store URL is the same in both rows, so only the
  // origin of the APK URL can change the result.
  const { kind } = evaluateMinimumVersion(policy, 'android', '1.0.0', 'en');
  expect(kind === 'update_required').toBe(isOwn);
  expect(pageOfLink(`${origin}/coaches/1`) !== undefined).toBe(isOwn);
  expect(isValidExplicitNavigationUrl(`${origin}/coaches/1`)).toBe(isOwn);
});
