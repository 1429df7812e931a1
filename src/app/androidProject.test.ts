import { execFileSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { linking, pageOfLink } from '@/navigation/linking';

import { readBuildSettings } from '../../config/buildSettings';
import profiles from '../../eas.json';

const ROOT = join(__dirname, '..', '..');
const RECOVERY = '/app/auth/recovery';
const PROFILE = profiles.build['apk-test'];

const copy = mkdtempSync(join(tmpdir(), 'tarnova-'));
const generated = (path: string) => readFileSync(join(copy, 'android/app', path), 'utf8');
let manifest: string;

// Generates the Android project of a release, without the entries that libraries add during the
// build. The second run keeps the first one's files and must not add anything twice.
beforeAll(() => {
  for (const name of ['app.config.ts', 'assets', 'config', 'package.json']) {
    cpSync(join(ROOT, name), join(copy, name), { recursive: true });
  }
  symlinkSync(join(ROOT, 'node_modules'), join(copy, 'node_modules'), 'junction');
  const settings = { ...readBuildSettings({}), ...PROFILE.env };
  const site = { TARNOVA_WEB_ORIGIN: 'https://preview.tarnova.example:8443' };
  const cli = join(ROOT, 'node_modules/expo/bin/cli');
  for (const files of ['--clean', '--no-clean']) {
    const options = ['--platform', 'android', '--no-install', files];
    execFileSync(process.execPath, [cli, 'prebuild', ...options], {
      cwd: copy,
      env: { ...process.env, ...settings, ...site, CI: '1', EXPO_OFFLINE: '1' },
      stdio: 'pipe',
    });
  }
  manifest = generated('src/main/AndroidManifest.xml');
});

afterAll(() => rmSync(copy, { recursive: true }));

const valuesOf = (attribute: string) =>
  [...manifest.matchAll(new RegExp(`android:${attribute}="(.*?)"`, 'g'))].map(([, v = '']) => v);

const opensInApp = (path: string) =>
  valuesOf('path').includes(path) || valuesOf('pathPrefix').some((start) => path.startsWith(start));

type Entry = string | { path?: string; alias?: string[]; screens?: Record<string, Entry> };

/** Sample paths for each entry of the link configuration, with and without optional parameters. */
function samplesOf(entry: Entry): string[] {
  if (typeof entry === 'string') {
    const forms = [entry.replace(/\/:\w+\?/, ''), entry];
    return entry ? forms.map((form) => `/${form.replace(/:\w+\??/g, '1')}`) : [];
  }
  const { path = '', alias = [], screens = {} } = entry;
  return [path, ...alias, ...Object.values(screens)].flatMap(samplesOf);
}

test('the app claims its own links and the recovery link, and no other pages of the web site', () => {
  const ownPaths = [...samplesOf(linking.config as Entry), RECOVERY];
  expect(ownPaths.length).toBeGreaterThan(40);
  expect(ownPaths.filter((path) => !opensInApp(path))).toEqual([]);

  const claimed = [...valuesOf('path'), ...valuesOf('pathPrefix').map((start) => `${start}1`)];
  expect(claimed.filter((path) => !pageOfLink(`tarnova:/${path}`))).toEqual([RECOVERY]);
  expect(['/', '/api/download/android', '/en/coaches/1'].filter(opensInApp)).toEqual([]);
  expect(new Set(valuesOf('host'))).toEqual(new Set(['preview.tarnova.example']));
});

test('the app requests no unused permissions, and excludes its data from backups', () => {
  const blocked = [...manifest.matchAll(/permission\.(\w+)" tools:node="remove"/g)];
  expect(blocked.map(([, name]) => name).sort()).toEqual([
    'CAMERA',
    'READ_EXTERNAL_STORAGE',
    'RECORD_AUDIO',
    'SYSTEM_ALERT_WINDOW',
    'WRITE_EXTERNAL_STORAGE',
  ]);
  expect(valuesOf('allowBackup')).toEqual(['false']);
  expect(valuesOf('usesCleartextTraffic')).toEqual(['false']);
  expect(manifest.match(/StripeConnectDeepLinkInterceptorActivity" tools:node="remove"/g)).toEqual([
    expect.any(String),
  ]);
  const [rules = ''] = valuesOf('dataExtractionRules');
  expect(generated(`src/main/res/${rules.slice(1)}.xml`)).toMatch(
    /<device-transfer>[^]*"database"[^]*"sharedpref"/,
  );
});

/** Returns how often each of these lines is in a file. */
function countLines(path: string, expected: readonly string[]) {
  const lines = generated(path).split('\n');
  return expected.map((line) => [line, lines.filter((one) => one.trim() === line).length]);
}
const once = (lines: readonly string[]) => lines.map((line) => [line, 1]);

test('a reopened window forgets the link and notification that first opened it, and keeps new ones', () => {
  const path = 'src/main/java/com/tarnova/app/MainActivity.kt';
  const lines = [
    'import android.content.Intent',
    'override fun onNewIntent(intent: Intent) {',
    'setIntent(intent)',
    'if (extras != null && extras.containsKey("google.message_id")) {',
    'expo.modules.notifications.notifications.NotificationManager.onNotificationResponseFromExtras(extras)',
    'override fun onCreate(savedInstanceState: Bundle?) {',
    'val isFromRecentApps = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0',
    'if (savedInstanceState != null || isFromRecentApps) intent = Intent()',
  ];
  expect(countLines(path, lines)).toEqual(once(lines));
  const activity = generated(path);
  const places = lines.map((line) => activity.indexOf(line));
  expect(places).toEqual([...places].sort((first, second) => first - second));
  expect(activity.indexOf('super.onCreate(')).toBeGreaterThan(places.at(-1) ?? 0);
});

test('the build has enough memory, room in the store, and no code for emulators', () => {
  const lines = [
    'org.gradle.jvmargs=-Xmx4g -XX:MaxMetaspaceSize=1g',
    'AsyncStorage_db_size_in_MB=50',
    'reactNativeArchitectures=armeabi-v7a,arm64-v8a',
  ];
  const keys = lines.map((line) => line.replace(/=.*/, ''));
  const settings = generated('../gradle.properties').split('\n');
  expect(settings.filter((line) => keys.includes(line.replace(/=.*/, '')))).toEqual(lines);
});

test('a release has the light theme and its update channel, and is not signed with the debug key', () => {
  expect(generated('src/main/res/values/strings.xml')).toMatch(/user_interface_style.*>light</);
  expect(manifest).toContain(`expo-channel-name&quot;:&quot;${PROFILE.channel}&quot;`);
  const [, release] = generated('build.gradle').split(/\brelease \{/);
  expect(release).toContain('minifyEnabled');
  expect(release).not.toContain('signingConfigs.debug');
});
