import { fieldsOf } from '@/domain/fields';

/**
 * Hides temporary refresh failures from the client library, which drops the session on almost any
 * error status. Only a 400 means that the token is invalid; rate limits and outages are reported as
 * a 503.
 */
export function refreshRefusal(response: Response): Response {
  return response.status === 400 ? response : new Response(null, { status: 503 });
}

/**
 * Removes the absolute expiry time from a session response. It comes from the server's clock, and
 * the library would compare it with the phone's, which may be wrong. Without it, the library counts
 * the session's lifetime from now.
 */
export async function withoutServerClock(response: Response): Promise<Response> {
  const { expires_at: _, ...body } = fieldsOf(await response.json());
  return new Response(JSON.stringify(body), { status: response.status });
}
