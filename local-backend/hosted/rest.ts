/*
 * Answers the client library's calls under `/rest/v1`: a POST runs a procedure, a GET reads table
 * rows and a PATCH changes them. Reading and changing take the same path: the table is looked up,
 * the caller is resolved to an account id, and the rows are narrowed first by `mayRead` and then
 * by the conditions in the URL. Both answer through `rowsResponse`, unless a PATCH did not ask for
 * its rows back. Each changed row is also announced through `live`.
 */
import type { JsonRecord } from '../core/json';
import { Refusal } from '../core/Refusal';
import type { Account } from '../data/accounts';
import { jsonBody } from './call';
import type { Call, Web } from './call';
import type { Live } from './Live';
import { filterRows, orderRows, pickColumns } from './query';
import type { Table } from './table';

/** A database function that clients can call; guests may call only those marked `guest`. */
export type Procedure =
  | { guest: true; run(args: JsonRecord, account: Account | undefined): unknown }
  | { guest?: false; run(args: JsonRecord, account: Account): unknown };

export function queryRefusal(status: number, code: string, message: string): Refusal {
  return new Refusal(status, { code, message, details: null, hint: null });
}

/** The account of a request; `undefined` for guests, who send the public key as their token. */
function account(call: Call): Account | undefined {
  const { caller } = call.var;
  if (typeof caller !== 'string') return caller.account;
  if (caller === 'guest') return undefined;
  if (caller === 'expired') throw queryRefusal(401, 'PGRST303', 'JWT expired');
  throw queryRefusal(401, 'PGRST301', 'No suitable key or wrong key type');
}

interface Project {
  web: Web;
  procedures: ReadonlyMap<string, Procedure>;
  tables: ReadonlyMap<string, Table>;
  live: Live;
}

/** Serves the hosted project's tables and procedures to the Supabase client library. */
export function serveRest({ web, procedures, tables, live }: Project): void {
  web.post('/rest/v1/rpc/:name', async (call) => {
    const name = call.req.param('name');
    const procedure = procedures.get(name);
    if (!procedure) {
      throw queryRefusal(
        404,
        'PGRST202',
        `Could not find the function public.${name} in the schema cache`,
      );
    }
    // Resolved before the guest check, so an expired or unusable token is refused even for a
    // procedure that is open to guests.
    const caller = account(call);
    const args = await jsonBody(call);
    // `Response.json` throws on `undefined`, so a procedure without a result answers `null`.
    if (procedure.guest) return Response.json((await procedure.run(args, caller)) ?? null);
    if (!caller) throw queryRefusal(401, '42501', `permission denied for function ${name}`);
    return Response.json((await procedure.run(args, caller)) ?? null);
  });

  function table(call: Call): Table {
    const name = call.req.param('table') ?? '';
    const found = tables.get(name);
    if (found) return found;
    throw queryRefusal(
      404,
      'PGRST205',
      `Could not find the table 'public.${name}' in the schema cache`,
    );
  }

  /**
   * Returns the rows as a list. A client that asks for a single object gets that object, or an
   * error unless there is exactly one row.
   */
  function rowsResponse(call: Call, rows: JsonRecord[]): Response {
    const wanted = pickColumns(rows, call.req.query('select'));
    if (!call.req.header('accept')?.includes('vnd.pgrst.object+json')) return Response.json(wanted);
    if (wanted.length === 1) return Response.json(wanted[0]);
    throw queryRefusal(406, 'PGRST116', 'Cannot coerce the result to a single JSON object');
  }

  web.get('/rest/v1/:table', (call) => {
    const { rows, mayRead } = table(call);
    const id = account(call)?.id;
    const query = new URL(call.req.url).searchParams;
    const visible = rows().filter((row) => mayRead(row, id));
    // Paging comes last: `limit=2` gives the first two rows that are both readable and matching,
    // rather than two raw rows that the filters then thin out.
    return rowsResponse(call, orderRows(filterRows(visible, query), query));
  });

  web.patch('/rest/v1/:table', async (call) => {
    const { rows, mayRead, writable = [] } = table(call);
    const id = account(call)?.id;
    const changes = await jsonBody(call);
    // One column outside `writable` refuses the whole request before a row is touched, so a change
    // is never half applied. A table that lists no writable columns refuses every column.
    if (!Object.keys(changes).every((column) => writable.includes(column))) {
      throw queryRefusal(403, '42501', `permission denied for table ${call.req.param('table')}`);
    }
    const own = rows().filter((row) => mayRead(row, id));
    const chosen = filterRows(own, new URL(call.req.url).searchParams);
    for (const row of chosen) {
      // `Object.assign` changes the row object itself, so its old values must be copied first. The
      // copy is shallow.
      const before = { ...row };
      Object.assign(row, changes);
      live.emit({ table: call.req.param('table'), type: 'UPDATE', record: row, oldRecord: before });
    }
    if (!call.req.header('prefer')?.includes('return=representation')) {
      return new Response(null, { status: 204 });
    }
    return rowsResponse(call, chosen);
  });
}
