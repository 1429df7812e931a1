import { fieldsOf } from '@/domain/fields';

/**
 * A refusal to refresh the session as the client library may see it. The library drops the session at
 * almost any, but only a 400 is the service's word on the token; a limit or an outage on the way there
 * passes.
 */
export function refreshRefusal(response: Response): Response {
  return response.status === 400 ? response : new Response(null, { status: 503 });
}

/**
 * A response that may hold a session, without the time at which it ends. That is by the server's
 * clock, and the library would hold it against the phone's; without it, the library counts the
 * session's seconds from now.
 */
export async function withoutServerClock(response: Response): Promise<Response> {
  const { expires_at: _, ...body } = fieldsOf(await response.json());
  return new Response(JSON.stringify(body), { status: response.status });
}
