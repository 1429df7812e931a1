import { createServer } from 'node:net';
import { parseArgs } from 'node:util';

import { giveUp } from './run.mjs';

/** Returns the port if no other program uses it. For port 0, returns any free one. */
export function freePort(port) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(undefined));
    probe.listen(Number(port), '127.0.0.1', () => {
      const free = String(probe.address().port);
      probe.close(() => resolve(free));
    });
  });
}

/** Returns the port for the app. Exits if it is none, or if another program uses it. */
export async function requireFreePort() {
  const { values } = parseArgs({ options: { port: { type: 'string' } } });
  const port = values.port || process.env.PORT || '4317';
  if (!/^\d+$/.test(port) || Number(port) < 1 || Number(port) > 65535) {
    giveUp(`"${port}" is no port: choose a number from 1 to 65535, such as 4318.`);
  }
  if (await freePort(port)) return port;
  return giveUp(
    `Port ${port} is in use. Maybe Tarnova runs already at http://localhost:${port}? ` +
      'If not, choose another port: npm start -- --port 4318',
  );
}
