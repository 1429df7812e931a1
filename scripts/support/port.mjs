import { createServer } from 'node:net';

import { giveUp } from './run.mjs';

/** Returns the port for the app. Exits if another program uses it. */
export function requireFreePort() {
  const port = process.env.PORT || '4317';
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () =>
      giveUp(
        `Port ${port} is in use. Maybe Tarnova runs already at http://localhost:${port}? ` +
          'If not, choose another port: PORT=4318 npm start',
      ),
    );
    probe.listen(Number(port), '127.0.0.1', () => probe.close(() => resolve(port)));
  });
}
