import appConfig from '../../../app.config';
import { compareAppVersions, evaluateMinimumVersion } from './minimumVersion';

const storeUrl = `https://play.google.com/store/apps/details?id=${appConfig.android?.package}`;
const directApkUrl = 'https://tarnova.example/api/download/android?from=app';
const released = { enforce: true, releaseStage: 'released' };
const entry = { storeUrl, minimumVersion: '1.2.0', latestVersion: '1.10.0' };

const decide = (version: string, android: object = {}, policy: object = {}) =>
  evaluateMinimumVersion(
    { ...released, ...policy, android: { ...entry, ...android } },
    'android',
    version,
    'zh-TW',
  );

test.each([
  ['1.10.0', '1.9.9', 1],
  [' 1.2.3 ', '01.2.3', 0],
  ['1.2.3', '1.3.0', -1],
  ['1.2', '1.2.0', null],
  ['1.2.3-beta', '1.2.3', null],
  ['1.2.9007199254740992', '1.2.0', null],
])('compares %s with %s', (first, second, order) => {
  expect(compareAppVersions(first, second)).toBe(order);
});

test('lets versions run, recommends an update or requires one', () => {
  const links = { storeUrl, directApkUrl };
  const update = { latestVersion: '1.10.0', ...links };
  expect(decide('1.1.9', { directApkUrl })).toEqual({
    kind: 'update_required',
    minimumVersion: '1.2.0',
    ...update,
  });
  expect(decide('1.2.0', { directApkUrl })).toEqual({ kind: 'update_recommended', ...update });
  expect(decide('1.2.0', { latestVersion: undefined })).toEqual({ kind: 'allowed' });
  expect(decide('1.2.0', {}, { recommendedUpdateEnabled: false })).toEqual({ kind: 'allowed' });
  expect(decide('1.2.0', { latestVersion: null })).toEqual({ kind: 'allowed' });
  expect(decide('1.11.0')).toEqual({ kind: 'allowed' });
  expect(decide('', {}, { enforce: false, releaseStage: 'pre_market' })).toEqual({
    kind: 'allowed',
  });
});

test("returns the release note in the user's language, else the English one", () => {
  const note = (releaseNotes: object) => decide('1.2.0', {}, { releaseNotes });
  expect(note({ en: 'Faster', 'zh-TW': '更快' })).toMatchObject({ releaseNote: '更快' });
  expect(note({ en: 'Faster', 'zh-TW': '' })).toMatchObject({ releaseNote: 'Faster' });
  expect(note({ 'zh-CN': '更快' })).not.toHaveProperty('releaseNote');
});

test.each<[string, object]>([
  ['no entry', { android: undefined }],
  ['an unknown stage', { enforce: false }],
  ['a latest version below the minimum', { android: { ...entry, latestVersion: '1.1.0' } }],
  ['a minimum that is not a string', { android: { ...entry, minimumVersion: 1 } }],
  ['another app in the store', { android: { ...entry, storeUrl: `${storeUrl}.other` } }],
  ['a second store parameter', { android: { ...entry, storeUrl: `${storeUrl}&hl=en` } }],
  ['a store address with a fragment', { android: { ...entry, storeUrl: `${storeUrl}#top` } }],
  ...[
    'http://tarnova.example/api/download/android',
    'https://tarnova.example:8443/api/download/android',
    'https://elsewhere.example/api/download/android',
    'https://tarnova.example/api/download/ios',
  ].map((url): [string, object] => [
    `a download from ${url}`,
    { android: { ...entry, directApkUrl: url } },
  ]),
])('rejects a policy with %s', (_case, changes) => {
  const policy = { ...released, android: entry, ...changes };
  expect(evaluateMinimumVersion(policy, 'android', '1.2.0')).toEqual({
    kind: 'configuration_error',
  });
});

test('accepts only App Store addresses for iOS', () => {
  const ios = (url: string) =>
    evaluateMinimumVersion(
      { ...released, ios: { storeUrl: url, minimumVersion: '1.0.0' } },
      'ios',
      '1.0.0',
    ).kind;
  expect(ios('https://apps.apple.com/jp/app/tarnova/id123456/')).toBe('allowed');
  expect(ios('https://apps.apple.com/jp/app/tarnova/id123456?l=en')).toBe('configuration_error');
  expect(ios('https://apps.apple.com/jp/app/tarnova')).toBe('configuration_error');
});
