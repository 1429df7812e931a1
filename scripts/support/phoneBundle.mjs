import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

import { readBuildSettings } from '../../config/buildSettings.js';
import { buildIfChanged } from './build.mjs';
import { ROOT, run, runTool } from './run.mjs';

const FOLDER = 'dist/phone';
const bundleIn = (folder) => `${folder}/index.android.bundle`;
const ORIGIN = 'https://tarnova.example';
const COMPILERS = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

/** The settings of a release in which the local backend replaces all services. */
const SETTINGS = {
  ...readBuildSettings({}),
  TARNOVA_ENVIRONMENT: 'preview',
  TARNOVA_BUILD_PROFILE: 'simulated-phone',
  TARNOVA_WEB_ORIGIN: ORIGIN,
  TARNOVA_BACKEND_URL: ORIGIN,
  NODE_ENV: 'production',
  EXPO_NO_TELEMETRY: '1',
};

/**
 * Builds the configuration and the bundle of an Android release with the same commands as Gradle.
 * `project` builds another project than the app.
 */
export async function bundleForPhone(folder = FOLDER, project = '.', entry = 'src/app/index.ts') {
  const output = join(ROOT, folder);
  mkdirSync(output, { recursive: true });
  const writeConfig = ['node_modules/expo-constants/scripts/getAppConfig.js', ROOT, folder];
  const embed = [
    ...'export:embed --platform android --dev false --minify false'.split(' '),
    ...['--entry-file', join(ROOT, project, entry), '--assets-dest', join(output, 'res')],
    ...['--bundle-output', bundleIn(output), '--sourcemap-output', `${bundleIn(output)}.map`],
    project,
  ];
  const [config, bundle] = await Promise.all([
    run(process.execPath, writeConfig, SETTINGS),
    runTool('expo/bin/cli', embed, SETTINGS),
  ]);
  return config.ok ? bundle : config;
}

/** Builds the bundle that the simulated phone runs if the app has changed. */
export function refreshPhoneBundle() {
  return buildIfChanged(bundleIn(FOLDER), SETTINGS, () => {
    console.log('Building the app for the simulated phone…');
    return bundleForPhone();
  });
}

/**
 * Compiles the bundle to the bytecode of the phone's engine, which refuses some syntax that Node
 * accepts. `asRelease` optimises it and writes the debugging tables to a separate file, as in a
 * release.
 */
export function compileForPhone(folder = FOLDER, { asRelease = false } = {}) {
  const compiler = join(ROOT, 'node_modules/hermes-compiler/hermesc', COMPILERS[process.platform]);
  const bundle = bundleIn(folder);
  const flags = asRelease ? ['-O', '-output-source-map'] : [];
  return run(compiler, ['-w', '-emit-binary', ...flags, '-out', `${bundle}.hbc`, bundle]);
}
