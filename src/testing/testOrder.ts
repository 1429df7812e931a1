import type { OrderDetail } from '@/orders/orderTypes';
import { readOrderDetail } from '@/orders/records/orderDetail';

/** An order as the app reads it from a server response with only these fields. */
export const testOrder = (response: Record<string, unknown> = {}): OrderDetail =>
  readOrderDetail({ viewerRole: 'student', ...response }, 'order');

/** One page of a list with this many orders, in the format of a server response. */
export function testOrdersPage(total: number, page = 1, pageSize = 10) {
  const ids = Array.from({ length: total }, (_, place) => `order-${place + 1}`);
  return {
    items: ids
      .slice((page - 1) * pageSize, page * pageSize)
      .map((id) => ({ id, status: 'completed' })),
    total,
    page,
    pageSize,
    hasMore: page * pageSize < total,
    counts: {
      action_required: 0,
      scheduled: 0,
      active: 0,
      completed: total,
      mobile_closed: 0,
      all: total,
    },
  };
}
