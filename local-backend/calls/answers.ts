import type { Call } from '../hosted/call';

/** What the product's web API answers when all went well. */
export function answer(data: unknown = {}): Response {
  return Response.json({ ok: true, data });
}

/** The part of a list that a call asks for. The cursor says how many items came before. */
export function pageOf<Item>(call: Call, items: readonly Item[]) {
  const { cursor = 0, limit = 20 } = call.req.query();
  const end = Number(cursor) + Number(limit);
  return {
    items: items.slice(Number(cursor), end),
    nextCursor: end < items.length ? `${end}` : null,
  };
}
