import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { giveUp, ROOT, runNpm } from './run.mjs';

function packagesOf(lockFile) {
  try {
    return JSON.parse(readFileSync(join(ROOT, lockFile), 'utf8')).packages;
  } catch {
    return {};
  }
}

/**
 * Whether all packages are installed. npm writes its list into node_modules after a complete
 * installation.
 */
function areInstalled() {
  const installed = packagesOf('node_modules/.package-lock.json');
  return Object.entries(packagesOf('package-lock.json')).every(
    ([path, { version, optional }]) =>
      path === '' || optional || installed[path]?.version === version,
  );
}

/** Installs the project's packages if any is missing or has another version. */
export async function installPackages() {
  if (areInstalled()) return;
  console.log('Installing packages…');
  // Check the connection first, because an installation without a network keeps trying for minutes.
  const retryOnce = ['--fetch-retries=1', '--fetch-retry-mintimeout=1000'];
  const { ok: isOnline } = await runNpm(['view', 'typescript', 'version', ...retryOnce]);
  const options = [
    '--no-audit',
    '--no-fund',
    '--loglevel=error',
    ...(isOnline ? [] : ['--offline']),
  ];
  const { ok, output } = await runNpm(['ci', ...options]);
  if (ok) return;
  giveUp(
    isOnline
      ? `The packages cannot be installed:\n${output}`
      : 'The packages cannot be fetched: there is no network. Connect and start again.',
  );
}
