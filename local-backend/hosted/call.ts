import type { HttpBindings } from '@hono/node-server';
import type { Context, Hono } from 'hono';

import { isRecord, type JsonRecord } from '../core/json';
import { refusal } from '../core/Refusal';
import type { Account } from '../data/accounts';
import type { Caller, CallerFault } from './Sessions';

export interface CallEnv {
  Bindings: HttpBindings;
  /** The account of the request's bearer token, or the reason why there is none. */
  Variables: { caller: Caller | CallerFault };
}
export type Call = Context<CallEnv>;

export type Web = Hono<CallEnv>;

/** The signed-in account; ends the request with 401 if there is none. */
export function requireAccount(call: Call): Account {
  const { caller } = call.var;
  if (typeof caller === 'string') throw refusal(401, 'unauthorized');
  return caller.account;
}

/** The JSON body of a request; an empty record if there is none. */
export async function jsonBody(call: Call): Promise<JsonRecord> {
  const body: unknown = await call.req.json().catch(() => undefined);
  return isRecord(body) ? body : {};
}
