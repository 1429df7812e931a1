import { Hono } from 'hono';

import type { Backend } from './backendContext';
import { ROUTES } from './calls/routes';
import { serveControl } from './control/control';
import { Outbox } from './core/Outbox';
import { Refusal, refusal } from './core/Refusal';
import { State } from './core/State';
import { MEDIA_ORIGIN } from './core/storedFile';
import type { CallEnv } from './hosted/call';
import { Files, serveFiles } from './hosted/Files';
import { Live } from './hosted/Live';
import { OneTimeCodes } from './hosted/OneTimeCodes';
import { requirePublicKey } from './hosted/publicKey';
import { servePushRelay } from './hosted/pushRelay';
import { serveRest, type Procedure } from './hosted/rest';
import { Sessions } from './hosted/Sessions';
import { Signer } from './hosted/Signer';
import type { Table } from './hosted/table';
import { noteAppLanguage } from './rules/appLanguage';
import { runDueTasks } from './rules/due';
import { loadDataSet } from './samples/loadDataSet';
import { serveSite, type Site } from './site/site';

export interface BackendOptions {
  site: Site;
  /** The public API key that clients must send to the hosted project's paths. */
  publicKey: string;
  /** Signs session tokens. With the same key, people stay signed in across restarts. */
  signingKey: string;
  /**
   * Whether this backend is itself the media host, so that pages load their media from it directly.
   */
  isMediaHost?: boolean;
  /** Returns the site's own address. The default is the media host's. */
  origin?: () => string;
  /** Adds the control path, by which tests drive the backend. */
  hasTestControls?: boolean;
  /** Receives a line for each e-mail and text message that the real services would send. */
  print?: (line: string) => void;
}

const TRACE_HEADER = 'x-alpinix-trace-id';

/** Creates a local replacement for all hosted services, with the sample data loaded. */
export function createBackend(options: BackendOptions): Backend {
  const { site, publicKey, signingKey, print = () => {} } = options;
  const { isMediaHost = false, hasTestControls = false, origin = () => MEDIA_ORIGIN } = options;
  const signer = new Signer(signingKey);
  const state = new State();
  const tables = new Map<string, Table>();
  const sessions = new Sessions(state, signer);
  const outbox = new Outbox(print);
  const backend: Backend = {
    state,
    hasTestControls,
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
  if (hasTestControls) serveControl(backend);
  web.use(async (call, next) => {
    runDueTasks(backend);
    const [scheme, token = ''] = (call.req.header('authorization') ?? '').split(' ');
    const isGuest = scheme !== 'Bearer' || token === publicKey;
    call.set('caller', isGuest ? 'guest' : sessions.caller(token));
    await noteAppLanguage(state, call);
    await next();
    const trace = call.req.header(TRACE_HEADER);
    if (trace) call.header(TRACE_HEADER, trace);
  });
  requirePublicKey(web, publicKey);
  for (const addRoutes of Object.values(ROUTES).flat()) addRoutes(backend);
  serveRest(backend);
  servePushRelay(web, state);
  serveFiles(web, backend.files);
  for (const path of ['/api/*', '/auth/v1/*', '/rest/*', '/storage/*', '/realtime/*']) {
    web.all(path, () => {
      throw refusal(404, 'not_found');
    });
  }
  serveSite(web, site, isMediaHost);
  loadDataSet(backend, 'sample');
  return backend;
}
