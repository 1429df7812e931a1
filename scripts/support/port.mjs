import { createServer } from 'node:net';

import { giveUp } from './run.mjs';

/** Exits with the message if another program uses the port. */
export function requirePort(port, message) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => giveUp(message));
    probe.listen(Number(port), '127.0.0.1', () => probe.close(resolve));
  });
}

/** Returns the port for the app. Exits if another program uses it. */
export async function requireFreePort() {
  const port = process.env.PORT || '4317';
  await requirePort(
    port,
    `Port ${port} is in use. Maybe Tarnova runs already at http://localhost:${port}? ` +
      'If not, choose another port: PORT=4318 npm start',
  );
  return port;
}
