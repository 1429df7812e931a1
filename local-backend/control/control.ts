/*
 * Connects test controls to the backend and wraps the other requests. A guard on the control path
 * runs first, then come the control routes, and last a middleware that passes the remaining
 * requests through `planned` and, for API paths, `sent`. Control routes fill or read these two
 * objects, so a plan added by one request changes how later ones are answered. The order of
 * registration matters, because Hono runs matching handlers in that order.
 */
import { oneOf } from '../../src/domain/fields';
import type { AddRoutes, Backend } from '../backendContext';
import { refusal } from '../core/Refusal';
import { DATA_SETS } from '../core/State';
import { iso } from '../core/time';
import { jsonBody, type Call } from '../hosted/call';
import type { Change } from '../hosted/Live';
import { runDueTasks } from '../rules/due';
import { loadDataSet } from '../samples/loadDataSet';
import { applicationControls } from './applications';
import { done, ROOT } from './controlPath';
import { messageControls } from './messages';
import { notificationControls } from './notifications';
import { orderControls } from './orders';
import { paymentControls } from './payments';
import { PlannedResponses, type Plan } from './PlannedResponses';
import { pointsControls } from './points';
import { SentCalls } from './SentCalls';
import { walletControls } from './wallets';

/**
 * Limits the log to these prefixes: `/api/orders` is recorded, `/apiary` is not. Plans apply to
 * other paths too.
 */
const API = /^\/(api|auth|rest|storage)\//;
/**
 * The port is required: `localhost:3000` matches, a bare `localhost` does not.
 */
const THIS_MACHINE = /^(127\.0\.0\.1|localhost):\d+$/;

/** Controls by which tests act for other people and services, one for each feature. */
const FEATURE_CONTROLS: AddRoutes[] = [
  messageControls,
  notificationControls,
  orderControls,
  paymentControls,
  pointsControls,
  applicationControls,
  walletControls,
];

export interface ClockMove {
  to?: string;
  aheadMs?: number;
}

/**
 * Adds the control path, by which tests drive the backend. Register it before all other routes,
 * because it also delays, replaces and records their requests.
 */
export function serveControl(backend: Backend): void {
  const { web, state, live, outbox, sessions } = backend;
  const planned = new PlannedResponses(web);
  const sent = new SentCalls();

  web.use(`${ROOT}/*`, async (call, next) => {
    // Web pages must not have access. Browsers send an `origin` or `sec-fetch-site` header, or the
    // name of the page's own host.
    const { host = '', origin, 'sec-fetch-site': site } = call.req.header();
    if (origin || site || !THIS_MACHINE.test(host)) throw refusal(404, 'not_found');
    await next();
  });

  web.post(`${ROOT}/reset`, async (call) => {
    const { dataSet = 'sample', now } = await jsonBody(call);
    const name = oneOf(DATA_SETS, dataSet);
    // Refuses an unknown name before anything is changed.
    if (!name) throw refusal(400, 'UNKNOWN_DATA_SET');
    loadDataSet(backend, name, typeof now === 'string' ? Date.parse(now) : undefined);
    live.setOffline(false);
    sessions.clockAheadMs = 0;
    planned.clear();
    sent.clear();
    // Comes after `loadDataSet`, so messages sent while loading would be removed as well.
    outbox.clear();
    return done();
  });

  web.post(`${ROOT}/clock`, async (call) => {
    const { to, aheadMs = 0 } = await call.req.json<ClockMove>();
    // Without `to`, the move starts from the backend's current time, so moves add up: two of 60000
    // ms put the clock two minutes further ahead.
    state.setClock((to ? Date.parse(to) : state.now()) + aheadMs);
    // Needs the new time, so it must follow `setClock`.
    runDueTasks(backend);
    return Response.json({ now: iso(state.now()) });
  });

  web.post(`${ROOT}/session-clock`, async (call) => {
    const { aheadMs = 0 } = await call.req.json<ClockMove>();
    // Separate from the clock of `state`; moves add up until a reset sets this to 0.
    sessions.clockAheadMs += aheadMs;
    return done();
  });

  web.post(`${ROOT}/plan`, async (call) => {
    planned.add(await call.req.json<Plan>());
    return done();
  });

  web.get(`${ROOT}/calls`, (call) => Response.json(sent.list(call.req.query('path'))));

  web.get(`${ROOT}/last-body`, (call) => {
    const { method = 'POST', path = '' } = call.req.query();
    const body = sent.lastBody(method, path);
    if (body === undefined) throw refusal(404, 'NO_BODY_KEPT');
    return Response.json(body);
  });

  web.get(`${ROOT}/outbox`, (call) => Response.json(outbox.to(call.req.query('to') ?? '')));

  web.post(`${ROOT}/live`, async (call) => {
    live.emit(await call.req.json<Change>());
    return done();
  });

  // The pattern admits only `cut` and `mend`, so whatever is not `cut` restores the connection.
  web.post(`${ROOT}/live/:change{cut|mend}`, (call) => {
    live.setOffline(call.req.param('change') === 'cut');
    return done();
  });

  for (const add of FEATURE_CONTROLS) add(backend);

  const isOwn = (call: Call) => call.req.path.startsWith(`${ROOT}/`);
  web.use(async (call, next) => {
    // Keeps a plan for `*` from affecting control requests.
    if (isOwn(call)) return next();
    const handle = () => planned.apply(call, next);
    // `note` is the outer layer, so it logs the status after the plan was applied: a handler's 200
    // replaced by a planned 500 is logged as 500.
    return API.test(call.req.path) ? sent.note(call, handle) : handle();
  });
}
