import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { Hono } from 'hono';

import { serveControl } from './control/control';
import type { Backend, CallEnv, Family } from './core/family';
import { Outbox } from './core/outbox';
import { Refusal, refusal } from './core/refusal';
import { State } from './core/state';
import { Files, serveFiles } from './hosted/files';
import { Live } from './hosted/live';
import { OneTimeCodes } from './hosted/oneTimeCodes';
import { requirePublicKey } from './hosted/publicKey';
import { serveRest, type Procedure, type Table } from './hosted/rest';
import { Sessions } from './hosted/sessions';
import { Signer } from './hosted/signer';
import { serveSite, type Site } from './site/site';

export interface BackendOptions {
  site: Site;
  /** The key that the app shows to the hosted project. */
  publicKey: string;
  /** Signs the sessions; they outlive a restart with the same key. */
  signingKey: string;
  /** Whether the pages come from the media host itself. */
  isMediaHost?: boolean;
  /** Takes a line for each message that the real services would send. */
  print?: (line: string) => void;
}

const TRACE_HEADER = 'x-alpinix-trace-id';

/** Puts the stand-in for the hosted services together. */
export function createBackend(options: BackendOptions): Backend {
  const { site, publicKey, signingKey, isMediaHost = false, print = () => {} } = options;
  const signer = new Signer(signingKey);
  const state = new State();
  const tables = new Map<string, Table>();
  const sessions = new Sessions(state, signer);
  const outbox = new Outbox(print);
  const backend: Backend = {
    state,
    web: new Hono<CallEnv>(),
    procedures: new Map<string, Procedure>(),
    tables,
    sessions,
    files: new Files(state, signer),
    live: new Live(sessions, tables),
    outbox,
    codes: new OneTimeCodes(state, outbox),
  };
  const { web } = backend;

  web.onError((error) => {
    if (error instanceof Refusal) return Response.json(error.body, { status: error.status });
    console.error(error);
    return Response.json({ ok: false, error: 'internal_error' }, { status: 500 });
  });
  serveControl(backend);
  web.use(async (call, next) => {
    const [scheme, token = ''] = (call.req.header('authorization') ?? '').split(' ');
    const isGuest = scheme !== 'Bearer' || token === publicKey;
    call.set('caller', isGuest ? 'guest' : sessions.caller(token));
    await next();
    const trace = call.req.header(TRACE_HEADER);
    if (trace) call.header(TRACE_HEADER, trace);
  });
  requirePublicKey(backend, publicKey);
  for (const family of loadFamilies()) family(backend);
  serveRest(backend);
  serveFiles(backend);
  for (const path of ['/api/*', '/auth/v1/*', '/rest/*', '/storage/*', '/realtime/*']) {
    web.all(path, () => {
      throw refusal(404, 'not_found');
    });
  }
  serveSite(backend, site, isMediaHost);
  return backend;
}

function isFamily(value: unknown): value is Family {
  return typeof value === 'function';
}

function loadFamilies(): Family[] {
  const folder = join(__dirname, 'calls');
  return readdirSync(folder)
    .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts'))
    .map((name) => {
      // eslint-disable-next-line @typescript-eslint/no-require-imports -- found by name, not listed
      const { default: family }: { default?: unknown } = require(join(folder, name));
      if (!isFamily(family)) throw new Error(`calls/${name} has no family as its default export`);
      return family;
    });
}
