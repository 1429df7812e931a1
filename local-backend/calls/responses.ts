import type { Call } from '../hosted/call';

/** A successful response of the product's web API. */
export function respond(data: unknown = {}): Response {
  return Response.json({ ok: true, data });
}

/** The requested page of a list. The cursor is the number of items before it. */
export function pageOf<Item>(call: Call, items: readonly Item[]) {
  const { cursor = 0, limit = 20 } = call.req.query();
  const end = Number(cursor) + Number(limit);
  return {
    items: items.slice(Number(cursor), end),
    nextCursor: end < items.length ? `${end}` : null,
  };
}
