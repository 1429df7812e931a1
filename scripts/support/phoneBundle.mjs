import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

import { readBuildSettings } from '../../config/buildSettings.js';
import { ROOT, run, runTool } from './run.mjs';

const FOLDER = 'dist/phone';
const BUNDLE = `${FOLDER}/index.android.bundle`;
const ORIGIN = 'https://tarnova.example';
const COMPILERS = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

/** A release's settings, with the local backend in the place of every service. */
const SETTINGS = {
  ...readBuildSettings({}),
  TARNOVA_ENVIRONMENT: 'preview',
  TARNOVA_BUILD_PROFILE: 'played-phone',
  TARNOVA_WEB_ORIGIN: ORIGIN,
  TARNOVA_BACKEND_URL: ORIGIN,
  NODE_ENV: 'production',
  EXPO_NO_TELEMETRY: '1',
};

/** Makes the configuration and the bundle of an Android release, by the commands that Gradle runs. */
export async function bundleForPhone() {
  mkdirSync(join(ROOT, FOLDER), { recursive: true });
  const writeConfig = ['node_modules/expo-constants/scripts/getAppConfig.js', ROOT, FOLDER];
  const embed = `export:embed --platform android --dev false --minify false
    --entry-file src/app/index.ts --bundle-output ${BUNDLE} --assets-dest ${FOLDER}/res`;
  const [config, bundle] = await Promise.all([
    run('node', writeConfig, SETTINGS),
    runTool('expo', embed.split(/\s+/), SETTINGS),
  ]);
  return config.ok ? bundle : config;
}

/** Compiles that bundle for the phone's engine, which refuses syntax that Node takes. */
export function compileForPhone() {
  const compiler = join(ROOT, 'node_modules/hermes-compiler/hermesc', COMPILERS[process.platform]);
  return run(compiler, ['-w', '-emit-binary', '-out', `${BUNDLE}.hbc`, BUNDLE]);
}
