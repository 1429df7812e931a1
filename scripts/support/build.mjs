import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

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
  return runTool('expo', ['export', '--platform', platform, '--output-dir', output, project], {
    CI: '1',
    EXPO_NO_TELEMETRY: '1',
    ...(origin && { TARNOVA_WEB_ORIGIN: origin, TARNOVA_BACKEND_URL: origin }),
  });
}

function digest(origin) {
  const hash = createHash('sha256').update(origin);
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('TARNOVA_'));
  hash.update(JSON.stringify(settings.sort()));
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

/** Builds the app for the browser, unless the last build used the same sources and settings. */
export async function refreshWebBuild(folder, origin) {
  const stamp = join(ROOT, '.cache', 'web-build');
  const wanted = digest(origin);
  const built = existsSync(stamp) && existsSync(join(ROOT, folder, 'index.html'));
  if (built && readFileSync(stamp, 'utf8') === wanted) return { ok: true, output: '' };
  console.log('Building the app…');
  rmSync(stamp, { force: true });
  const result = await exportApp('web', folder, origin);
  if (result.ok) {
    mkdirSync(join(ROOT, '.cache'), { recursive: true });
    writeFileSync(stamp, wanted);
  }
  return result;
}
