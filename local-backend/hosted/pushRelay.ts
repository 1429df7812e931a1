import { streamSSE } from 'hono/streaming';

import { type JsonRecord, text } from '../core/json';
import { refusal } from '../core/Refusal';
import { stableUuid } from '../core/stableUuid';
import { records, type State } from '../core/State';
import { jsonBody, type Web } from './call';

export interface Push {
  /** The device's push token. */
  to: string;
  id: string;
  title: string;
  body: string;
  channelId: string;
  data: JsonRecord;
}

const ROOT = '/push-relay';
const MAX_STORED = 200;

/** The latest pushes, including those whose device is not connected yet. */
export const relayedPushes = records<{ push: Push; isDelivered: boolean }[]>(() => []);
const listeners = records(() => new Set<{ token: string; take: (push: Push) => void }>());

function deliver(state: State): void {
  for (const entry of relayedPushes(state).filter(({ isDelivered }) => !isDelivered)) {
    for (const { token, take } of listeners(state)) {
      if (token !== entry.push.to) continue;
      entry.isDelivered = true;
      take(entry.push);
    }
  }
}

export function relayPush(state: State, push: Push): void {
  const pushes = relayedPushes(state);
  if (pushes.push({ push, isDelivered: false }) > MAX_STORED) pushes.shift();
  deliver(state);
}

/**
 * Replaces the push service for the browser build, which gets its push token here and subscribes to
 * its pushes.
 */
export function servePushRelay(web: Web, state: State): void {
  web.get(ROOT, () => Response.json({ ok: true }));

  // The token is derived from the device, so it stays valid when the backend restarts.
  web.post(`${ROOT}/tokens`, async (call) => {
    const { projectId, deviceId } = await jsonBody(call);
    if (!text(projectId) || !text(deviceId)) throw refusal(400, 'INVALID_DEVICE');
    return Response.json({ token: stableUuid(`push ${text(projectId)} ${text(deviceId)}`) });
  });

  web.get(`${ROOT}/messages`, (call) =>
    streamSSE(call, async (stream) => {
      const take = (push: Push) => void stream.writeSSE({ data: JSON.stringify(push) });
      const listener = { token: call.req.query('token') ?? '', take };
      listeners(state).add(listener);
      deliver(state);
      await new Promise<void>((end) => stream.onAbort(end));
      listeners(state).delete(listener);
    }),
  );
}
