import { WebSocket } from 'ws';

// Node has none of its own yet, and the client library wants one at once.
Object.assign(globalThis, { WebSocket });

interface SentCall {
  /** Below the hosted project's address, as "rpc/some_procedure" or the name of a table. */
  path: string;
  query: Record<string, string>;
  body: unknown;
}

/** Gives a call's data, or throws: an `Error` as a lost connection, a record as a refusal. */
type Answer = (call: SentCall) => unknown;

/**
 * Stands at the network's edge below the real backend client, and gives back the list of the calls
 * that it gets.
 */
export function fakeBackend(answers: Record<string, Answer>): SentCall[] {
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
      return Response.json((await answers[call.path]?.(call)) ?? null);
    } catch (thrown) {
      if (thrown instanceof Error) throw thrown;
      return Response.json(thrown, { status: 400 });
    }
  });
  return calls;
}
