// `npm run dev`: serves the app and the local backend, and reloads both when a file is saved.
import './support/requireNode.mjs';

import { spawn } from 'node:child_process';

import { installPackages } from './support/packages.mjs';
import { requireFreePort, requirePort } from './support/port.mjs';
import { ROOT } from './support/run.mjs';

const BUNDLER_PORT = '8081';

const port = await requireFreePort();
await requirePort(
  BUNDLER_PORT,
  `Port ${BUNDLER_PORT}, on which the app is built, is in use: end the program that uses it.`,
);
await installPackages();

const origin = `http://localhost:${port}`;
const children = [
  // Without `--localhost`, everybody in the same network could read the source from the bundler.
  ['expo/bin/cli', 'start', '--localhost', '--port', BUNDLER_PORT],
  [
    'tsx/dist/cli.mjs',
    'watch',
    'local-backend/main.ts',
    ...['--port', port, '--dev-server', `http://localhost:${BUNDLER_PORT}`],
  ],
].map(([program, ...args]) =>
  spawn(process.execPath, [`node_modules/${program}`, ...args], {
    cwd: ROOT,
    env: { ...process.env, TARNOVA_WEB_ORIGIN: origin, TARNOVA_BACKEND_URL: origin },
    stdio: ['ignore', 'inherit', 'inherit'],
  }),
);
const stop = () => children.forEach((child) => child.kill());
for (const child of children) {
  child.on('exit', (code) => {
    process.exitCode ||= code ?? 0;
    stop();
  });
}
process.on('SIGTERM', stop);
