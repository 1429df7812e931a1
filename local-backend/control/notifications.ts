/*
 * Adds routes that announce something to an account, list the relayed pushes and empty the device
 * registry.
 */
import type { AddRoutes } from '../backendContext';
import type { JsonRecord } from '../core/json';
import { pushDevices } from '../data/pushDevices';
import { relayedPushes } from '../hosted/pushRelay';
import { announce } from '../rules/notify';
import { done, ROOT } from './controlPath';

export interface NotificationRequest {
  scenario: string;
  title: string;
  body?: string;
  payload?: JsonRecord;
}

/** Lets tests notify an account, read all pushes, and remove all registered devices. */
export const notificationControls: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.post(`${ROOT}/notifications/:accountId`, async (call) => {
    const { scenario, title, body = '', payload = {} } = await call.req.json<NotificationRequest>();
    const news = { payload, body: () => body };
    // `announce` takes a title for each language, so the same one fills all three places. The body
    // function likewise returns one text whatever the language.
    announce(backend, call.req.param('accountId'), scenario, [title, title, title], news);
    return done();
  });

  web.get(`${ROOT}/pushes`, () => Response.json(relayedPushes(state).map(({ push }) => push)));

  web.post(`${ROOT}/forget-devices`, () => {
    // Empties the current collection in place, leaving the other data as it is.
    pushDevices(state).clear();
    return done();
  });
};
