import type { State } from '../../core/State';
import { iso } from '../../core/time';
import type { TimeSpan } from '../../data/calendars';
import type { Order } from '../../data/orders';
import { type Call, requireAccount } from '../../hosted/call';
import { orderOf, type Side } from '../../rules/orders/parties';

export const ORDER_PATH = '/api/mobile/orders/:id';

/**
 * Returns the order in the path, or refuses the request if the account is not on the required side
 * of it.
 */
export const requestedOrder = (state: State, call: Call, side: Side): Order =>
  orderOf(side, state, requireAccount(call).id, call.req.param('id'));

export const timesView = (spans: TimeSpan[]) =>
  spans.map(({ start, end }) => ({ start: iso(start), end: iso(end) }));
