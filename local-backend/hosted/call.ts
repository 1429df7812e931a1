import type { HttpBindings } from '@hono/node-server';
import type { Context, Hono } from 'hono';

import { isRecord, type JsonRecord } from '../core/json';
import { refusal } from '../core/refusal';
import type { Account } from '../data/accounts';
import type { Caller, CallerFault } from './sessions';

export interface CallEnv {
  Bindings: HttpBindings;
  /** Whose bearer token came along, or what is wrong with it. */
  Variables: { caller: Caller | CallerFault };
}
export type Call = Context<CallEnv>;

export type Web = Hono<CallEnv>;

/** The account that calls the web API; without one the call ends here. */
export function signedIn(call: Call): Account {
  const { caller } = call.var;
  if (typeof caller === 'string') throw refusal(401, 'unauthorized');
  return caller.account;
}

/** The JSON body of a call; an empty record when there is none. */
export async function sentRecord(call: Call): Promise<JsonRecord> {
  const body: unknown = await call.req.json().catch(() => undefined);
  return isRecord(body) ? body : {};
}
