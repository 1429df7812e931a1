import { WebSocket } from 'ws';

// The client library needs a global WebSocket when it is created, and this Node version has none.
Object.assign(globalThis, { WebSocket });

interface SentCall {
  /** The path below the project's URL, such as "rpc/some_procedure" or the name of a table. */
  path: string;
  query: Record<string, string>;
  body: unknown;
}

/**
 * Returns the data of a response, or throws: an `Error` for a lost connection, an object for an
 * error response.
 */
type Respond = (call: SentCall) => unknown;

/**
 * Replaces `fetch` below the real backend client. Returns the list of calls, which grows with each
 * call.
 */
export function fakeBackend(responses: Record<string, Respond>): SentCall[] {
  const calls: SentCall[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const url = new URL(input instanceof Request ? input.url : input);
    const call = {
      path: url.pathname.replace('/rest/v1/', ''),
      query: Object.fromEntries(url.searchParams),
      body: init?.body ? JSON.parse(String(init.body)) : undefined,
    };
    calls.push(call);
    try {
      return Response.json((await responses[call.path]?.(call)) ?? null);
    } catch (thrown) {
      if (thrown instanceof Error) throw thrown;
      return Response.json(thrown, { status: 400 });
    }
  });
  return calls;
}
