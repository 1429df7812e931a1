import { getConnInfo } from '@hono/node-server/conninfo';

import { sentRecord, type Backend, type Call } from '../core/family';
import { refusal } from '../core/refusal';
import { DATA_SETS } from '../core/state';
import type { Change } from '../hosted/live';
import { PlannedAnswers, type Plan } from './plannedAnswers';
import { SentCalls } from './sentCalls';

const ROOT = '/__control';
const API = /^\/(api|auth|rest|storage)\//;
const THIS_MACHINE = /^(127\.|::1$|::ffff:127\.)/;

/**
 * The path by which tests steer the backend. Register it before everything else: it watches the
 * calls that come after it.
 */
export function serveControl({ web, state, live, outbox }: Backend): void {
  const planned = new PlannedAnswers();
  const sent = new SentCalls();
  const done = () => Response.json({ ok: true });

  web.use(`${ROOT}/*`, async (call, next) => {
    // Codes and bodies of other people's tests are nobody's business on the network.
    if (!THIS_MACHINE.test(getConnInfo(call).remote.address ?? '')) throw refusal(404, 'not_found');
    await next();
  });

  web.post(`${ROOT}/reset`, async (call) => {
    const { dataSet = 'sample' } = await sentRecord(call);
    const name = DATA_SETS.find((known) => known === dataSet);
    if (!name) throw refusal(400, 'UNKNOWN_DATA_SET');
    state.reset(name);
    planned.clear();
    sent.clear();
    outbox.clear();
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

  const isOwn = (call: Call) => call.req.path.startsWith(`${ROOT}/`);
  web.use(async (call, next) => {
    if (isOwn(call)) return next();
    const carryOut = () => planned.apply(call, next);
    return API.test(call.req.path) ? sent.note(call, carryOut) : carryOut();
  });
}
