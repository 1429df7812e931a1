import type { HttpBindings } from '@hono/node-server';
import type { Context, Hono } from 'hono';

import type { Account } from '../data/accounts';
import type { Files } from '../hosted/files';
import type { Live } from '../hosted/live';
import type { OneTimeCodes } from '../hosted/oneTimeCodes';
import type { Procedure, Table } from '../hosted/rest';
import type { Caller, CallerFault, Sessions } from '../hosted/sessions';
import type { Outbox } from './outbox';
import { refusal } from './refusal';
import type { State } from './state';

export interface CallEnv {
  Bindings: HttpBindings;
  /** Whose bearer token came along, or what is wrong with it. */
  Variables: { caller: Caller | CallerFault };
}
export type Call = Context<CallEnv>;

/** What a family of calls is built from. */
export interface Backend {
  readonly state: State;
  /** The product's web API and web site, and the hosted project's own paths. */
  readonly web: Hono<CallEnv>;
  readonly procedures: Map<string, Procedure>;
  readonly tables: Map<string, Table>;
  readonly sessions: Sessions;
  readonly files: Files;
  readonly live: Live;
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
}

/**
 * Adds one family of calls. Each module of `calls/` exports one as its default and is loaded by
 * being there.
 */
export type Family = (backend: Backend) => void;

/** The account that calls the web API; without one the call ends here. */
export function signedIn(call: Call): Account {
  const { caller } = call.var;
  if (typeof caller === 'string') throw refusal(401, 'unauthorized');
  return caller.account;
}

export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The JSON body of a call; an empty record when there is none. */
export async function sentRecord(call: Call): Promise<JsonRecord> {
  const body: unknown = await call.req.json().catch(() => undefined);
  return isRecord(body) ? body : {};
}

/** A field of a sent record as text; the empty text when it is none. */
export function text(value: unknown): string {
  return typeof value === 'string' ? value : '';
}
