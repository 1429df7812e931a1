import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { ROOT, runTool } from './run.mjs';

const SOURCES = [
  'app.config.ts',
  'assets',
  'babel.config.js',
  'config',
  'metro.config.js',
  'package-lock.json',
  'public',
  'src',
];

/**
 * Builds the app for one platform. `origin` replaces the configured addresses of the web site and
 * the backend, and `project` builds another project than the app.
 */
export function exportApp(platform, folder, origin, project = '.') {
  const output = join(ROOT, folder);
  return runTool(
    'expo/bin/cli',
    ['export', '--platform', platform, '--output-dir', output, project],
    {
      CI: '1',
      EXPO_NO_TELEMETRY: '1',
      ...(origin && { TARNOVA_WEB_ORIGIN: origin, TARNOVA_BACKEND_URL: origin }),
    },
  );
}

function digest(settings) {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  const variables = Object.entries(process.env).filter(([name]) => name.startsWith('TARNOVA_'));
  hash.update(JSON.stringify(variables.sort()));
  for (const source of SOURCES) {
    const path = join(ROOT, source);
    const files = source.includes('.')
      ? [path]
      : readdirSync(path, { recursive: true, withFileTypes: true })
          .filter((entry) => entry.isFile() && !/\.test\.tsx?$/.test(entry.name))
          .map((entry) => join(entry.parentPath, entry.name))
          .sort();
    for (const file of files) hash.update(file).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/**
 * Runs a build unless its last one used the same sources and settings. `result` is a file that the
 * build writes.
 */
export async function buildIfChanged(result, settings, build) {
  const stamp = join(ROOT, '.cache', 'builds', result.replaceAll('/', '-'));
  const wanted = digest(settings);
  const isBuilt = existsSync(stamp) && existsSync(join(ROOT, result));
  if (isBuilt && readFileSync(stamp, 'utf8') === wanted) return { ok: true, output: '' };
  rmSync(stamp, { force: true });
  const outcome = await build();
  if (outcome.ok) {
    mkdirSync(dirname(stamp), { recursive: true });
    writeFileSync(stamp, wanted);
  }
  return outcome;
}

/** Builds the app for the browser if it has changed. */
export function refreshWebBuild(folder, origin) {
  return buildIfChanged(`${folder}/index.html`, { origin }, () => {
    console.log('Building the app for the browser…');
    return exportApp('web', folder, origin);
  });
}
