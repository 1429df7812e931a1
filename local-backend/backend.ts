import { Hono } from 'hono';

import { FAMILIES } from './calls/families';
import { serveControl } from './control/control';
import { Outbox } from './core/outbox';
import { Refusal, refusal } from './core/refusal';
import { State } from './core/state';
import { MEDIA_ORIGIN } from './core/storedFile';
import type { Backend } from './family';
import type { CallEnv } from './hosted/call';
import { Files, serveFiles } from './hosted/files';
import { Live } from './hosted/live';
import { OneTimeCodes } from './hosted/oneTimeCodes';
import { requirePublicKey } from './hosted/publicKey';
import { servePushRelay } from './hosted/pushRelay';
import { serveRest, type Procedure } from './hosted/rest';
import { Sessions } from './hosted/sessions';
import { Signer } from './hosted/signer';
import type { Table } from './hosted/table';
import { noteAppLanguage } from './rules/appLanguage';
import { carryOutWhatIsDue } from './rules/due';
import { startOver } from './samples/startOver';
import { serveSite, type Site } from './site/site';

export interface BackendOptions {
  site: Site;
  /** The key that the app shows to the hosted project. */
  publicKey: string;
  /** Signs the sessions; they outlive a restart with the same key. */
  signingKey: string;
  /** Whether the pages come from the media host itself. */
  isMediaHost?: boolean;
  /** The site's address, unless it is the media host's. */
  origin?: () => string;
  /** Whether tests steer it: only then is there a control path. */
  isSteered?: boolean;
  /** Takes a line for each message that the real services would send. */
  print?: (line: string) => void;
}

const TRACE_HEADER = 'x-alpinix-trace-id';

/** Puts the stand-in for the hosted services together. */
export function createBackend(options: BackendOptions): Backend {
  const { site, publicKey, signingKey, print = () => {} } = options;
  const { isMediaHost = false, isSteered = false, origin = () => MEDIA_ORIGIN } = options;
  const signer = new Signer(signingKey);
  const state = new State();
  const tables = new Map<string, Table>();
  const sessions = new Sessions(state, signer);
  const outbox = new Outbox(print);
  const backend: Backend = {
    state,
    isSteered,
    web: new Hono<CallEnv>(),
    procedures: new Map<string, Procedure>(),
    tables,
    sessions,
    files: new Files(state, signer),
    live: new Live(sessions, tables),
    outbox,
    codes: new OneTimeCodes(state, outbox),
    origin,
  };
  const { web } = backend;

  web.onError((error) => {
    if (error instanceof Refusal) return Response.json(error.body, { status: error.status });
    console.error(error);
    return Response.json({ ok: false, error: 'internal_error' }, { status: 500 });
  });
  if (isSteered) serveControl(backend);
  web.use(async (call, next) => {
    carryOutWhatIsDue(backend);
    const [scheme, token = ''] = (call.req.header('authorization') ?? '').split(' ');
    const isGuest = scheme !== 'Bearer' || token === publicKey;
    call.set('caller', isGuest ? 'guest' : sessions.caller(token));
    await noteAppLanguage(state, call);
    await next();
    const trace = call.req.header(TRACE_HEADER);
    if (trace) call.header(TRACE_HEADER, trace);
  });
  requirePublicKey(web, publicKey);
  for (const family of Object.values(FAMILIES).flat()) family(backend);
  serveRest(backend);
  servePushRelay(web, state);
  serveFiles(web, backend.files);
  for (const path of ['/api/*', '/auth/v1/*', '/rest/*', '/storage/*', '/realtime/*']) {
    web.all(path, () => {
      throw refusal(404, 'not_found');
    });
  }
  serveSite(web, site, isMediaHost);
  startOver(backend, 'sample');
  return backend;
}
