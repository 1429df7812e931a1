import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';

import { readBuildSettings } from '../config/buildSettings';
import { people, SAMPLE_PASSWORD, type Person } from './data/people';
import { startServer } from './server';
import { openBrowser } from './site/openBrowser';

const ROOT = join(__dirname, '..');

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4317' },
    /** The folder of the exported app. */
    site: { type: 'string', default: 'dist/web' },
    /** The address of a development server to load the pages from, in place of an exported app. */
    'dev-server': { type: 'string' },
    /** Serves https under the media host's name, for the browser tests. */
    'media-host': { type: 'boolean', default: false },
    /** Adds the control path, by which tests drive the backend. */
    'test-controls': { type: 'boolean', default: false },
    /** Opens the app in the default browser. */
    open: { type: 'boolean', default: false },
  },
});

/** Stored in a file, so that people stay signed in when the backend restarts. */
function signingKey(): string {
  const folder = join(ROOT, '.cache');
  const file = join(folder, 'local-backend.key');
  if (existsSync(file)) return readFileSync(file, 'utf8');
  const key = randomBytes(32).toString('hex');
  mkdirSync(folder, { recursive: true });
  writeFileSync(file, key, { mode: 0o600 });
  return key;
}

function sampleAccounts(): string {
  const rows = Object.values<Person>(people).map(
    ({ email, note }) => `  ${email.padEnd(28)}${note}`,
  );
  return [`Sample accounts, all with the password "${SAMPLE_PASSWORD}":`, ...rows].join('\n');
}

async function main(): Promise<void> {
  const devServer = values['dev-server'];
  const { port } = await startServer(Number(values.port), {
    site: devServer ? { devServer } : { folder: resolve(ROOT, values.site) },
    isMediaHost: values['media-host'],
    hasTestControls: values['test-controls'],
    publicKey: readBuildSettings().TARNOVA_BACKEND_KEY ?? '',
    signingKey: signingKey(),
    print: console.log,
  });
  // The tests start this file as a child process: it reports its port to them, and exits with them.
  if (process.send) {
    process.once('disconnect', () => process.exit());
    process.send({ port });
    return;
  }
  const address = `http://localhost:${port}`;
  console.log(`\nTarnova runs at ${address}\n\n${sampleAccounts()}\n`);
  if (values.open) openBrowser(address);
}

main().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
