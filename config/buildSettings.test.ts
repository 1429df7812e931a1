import { readBuildSettings, requireReleaseSettings } from './buildSettings';

test('a development build needs no settings, and a release names each that it lacks', () => {
  expect(readBuildSettings({}).TARNOVA_WEB_ORIGIN).toBe('http://localhost:4317');

  const { TARNOVA_PAYMENT_KEY, TARNOVA_PUSH_IOS_APP, ...others } = readBuildSettings({});
  const release = { ...others, TARNOVA_ENVIRONMENT: 'production' };
  expect(() => readBuildSettings(release)).toThrow('missing: TARNOVA_PAYMENT_KEY');
  expect(readBuildSettings({ ...release, TARNOVA_PAYMENT_KEY }).TARNOVA_PUSH_IOS_APP).toBe('');
  expect(TARNOVA_PUSH_IOS_APP).toBe('');
});

test("Gradle's bundle for a release is not made with a developer's settings", () => {
  const development = readBuildSettings({});
  expect(() => requireReleaseSettings(development, ['expo', 'export:embed'])).toThrow('release');
  expect(() => requireReleaseSettings(development, ['expo', 'start'])).not.toThrow();
});
