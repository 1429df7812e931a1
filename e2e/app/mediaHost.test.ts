import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { expect, test } from '@playwright/test';

import { MEDIA_ORIGIN } from '../../local-backend/core/storedFile';
import {
  MEDIA_WORKER_PATH,
  mediaWorker,
  withMediaWorker,
} from '../../local-backend/site/mediaHost';
import { findChromium } from '../../scripts/support/findChromium';

// The other tests resolve the media host to their backend. On plain localhost there is no such host,
// and a service worker responds in its place.
const executablePath = findChromium();
test.use({ launchOptions: executablePath ? { executablePath } : {} });

test('on localhost the media host responds, even after a hard reload', async ({
  page,
  context,
}) => {
  const server = createServer(({ url }, response) => {
    const isWorker = url === MEDIA_WORKER_PATH;
    response.setHeader('content-type', isWorker ? 'text/javascript' : 'text/html');
    response.end(isWorker ? mediaWorker : withMediaWorker('<head></head>'));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const isReachable = () =>
    page.evaluate(
      (url) =>
        fetch(url).then(
          ({ ok }) => ok,
          () => false,
        ),
      `${MEDIA_ORIGIN}/a.png`,
    );
  try {
    await page.goto(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
    await expect.poll(isReachable).toBe(true);
    const browser = await context.newCDPSession(page);
    await Promise.all([
      page.waitForEvent('load'),
      browser.send('Page.reload', { ignoreCache: true }),
    ]);
    await expect.poll(isReachable).toBe(true);
  } finally {
    server.close();
  }
});
