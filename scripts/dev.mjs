// `npm run dev`: serves the app and the local backend, and reloads both when a file is saved.
import './support/requireNode.mjs';

import { spawn } from 'node:child_process';

import { installPackages } from './support/packages.mjs';
import { freePort, requireFreePort } from './support/port.mjs';
import { ROOT } from './support/run.mjs';

const port = await requireFreePort();
const bundlerPort = (await freePort(8081)) ?? (await freePort(0));
await installPackages();

const origin = `http://localhost:${port}`;
const children = [
  // Without `--localhost`, everybody in the same network could read the source from the bundler.
  ['expo/bin/cli', 'start', '--localhost', '--port', bundlerPort],
  [
    'tsx/dist/cli.mjs',
    'watch',
    'local-backend/main.ts',
    ...['--port', port, '--dev-server', `http://localhost:${bundlerPort}`],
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
