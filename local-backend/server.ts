/*
 * Puts the backend on a local port, over HTTPS if it plays the media host and over HTTP otherwise.
 * Ordinary requests go through the listener to web.fetch, while WebSocket upgrades are sorted by
 * path: to the live channels, to the development server, or nowhere. A timer does the work that no
 * request triggers. Whoever starts the server must call close to stop it all.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import { connect } from 'node:net';
import type { Duplex } from 'node:stream';

import { getRequestListener } from '@hono/node-server';

import { parseUrl } from '../src/domain/parseUrl';
import { createBackend, type BackendOptions } from './backend';
import { MEDIA_ORIGIN } from './core/storedFile';
import { runDueTasks } from './rules/due';
import { selfSignedCertificate } from './site/certificate';

export interface RunningServer {
  port: number;
  close(): void;
}

/** Starts the backend, reachable from this machine only. Port 0 chooses a free port. */
export function startServer(port: number, options: BackendOptions): Promise<RunningServer> {
  // With port 0 the real number exists only once the server listens, so it is looked up at each
  // call. For the same reason the backend gets its origin as a function.
  const currentPort = () => {
    const address = server.address();
    return typeof address === 'object' && address ? address.port : port;
  };
  const backend = createBackend({
    ...options,
    ...(!options.isMediaHost && { origin: () => `http://localhost:${currentPort()}` }),
  });
  const { web, live } = backend;
  // Due changes must reach live subscribers even while no requests come in.
  const tick = setInterval(() => {
    runDueTasks(backend);
    live.closeExpired();
  }, 1000).unref();
  const listener = getRequestListener(web.fetch);
  const handle = (request: IncomingMessage, response: ServerResponse) =>
    void listener(request, response);
  const server = options.isMediaHost
    ? createSecureServer(selfSignedCertificate(new URL(MEDIA_ORIGIN).hostname), handle)
    : createServer(handle);

  server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const url = parseUrl(request.url ?? '/', 'ws://localhost');
    if (url?.pathname === '/realtime/v1/websocket') {
      if (url.searchParams.get('apikey') === options.publicKey) live.connect(request, socket, head);
      else socket.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
    } else if ('devServer' in options.site) {
      forwardUpgrade(options.site.devServer, request, socket, head);
    } else {
      socket.destroy();
    }
  });

  return new Promise((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', () => {
      resolve({
        port: currentPort(),
        close: () => {
          clearInterval(tick);
          live.close();
          // close only stops new connections, so the open ones are ended separately. Node does not
          // count upgraded sockets among them, which is why live.close is needed too.
          server.close();
          server.closeAllConnections();
        },
      });
    });
  });
}

/** Connects a page to the development server's WebSocket, which tells the page to reload. */
function forwardUpgrade(
  target: string,
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
): void {
  const { hostname, port } = new URL(target);
  const upstream = connect(Number(port), hostname, () => {
    const headers = Object.entries(request.headers).map(([name, value]) => `${name}: ${value}`);
    // The two empty strings produce the blank line that ends the headers. The bytes in head
    // arrived together with the upgrade request, so they must be sent before piping starts.
    upstream.write([`GET ${request.url} HTTP/1.1`, ...headers, '', ''].join('\r\n'));
    upstream.write(head);
    upstream.pipe(socket).pipe(upstream);
  });
  upstream.on('error', () => socket.destroy());
  socket.on('error', () => upstream.destroy());
}
