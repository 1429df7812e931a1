import type { WebSocket } from 'ws';

import type { Device } from '../device/Device';

export function webSocket(device: Device) {
  device.reactNativeModule('WebSocketModule', (app) => {
    const sockets = new Map<number, WebSocket>();
    app.ended.addEventListener('abort', () => sockets.forEach((socket) => socket.terminate()));
    return {
      connect(url: string, protocols: string[] | null, _options: object, id: number) {
        const send = (name: string, event: object) => app.emit(name, { id, ...event });
        const fail = (error: unknown) => send('websocketFailed', { message: String(error) });
        try {
          const socket = device.network.openSocket(url, protocols ?? []);
          sockets.set(id, socket);
          socket.on('open', () => send('websocketOpen', { protocol: socket.protocol }));
          socket.on('message', (data: Buffer, isBinary) => {
            const [type, encoding] = isBinary ? ['binary', 'base64' as const] : ['text'];
            send('websocketMessage', { type, data: data.toString(encoding) });
          });
          socket.on('close', (code, why) => send('websocketClosed', { code, reason: String(why) }));
          socket.on('error', fail);
        } catch (error) {
          fail(error);
        }
      },
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      sendBinary: (data: string, id: number) => sockets.get(id)?.send(Buffer.from(data, 'base64')),
      close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
      addListener: () => undefined,
      removeListeners: () => undefined,
    };
  });
}
