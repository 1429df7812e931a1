import { expect } from '@playwright/test';

import type { Order } from '../../local-backend/data/orders';
import { people, type Person } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import type { TestBackend } from '../support/TestBackend';

/** The orders of this test: those newer than the unpaid one, which is the newest of the samples. */
export async function newOrders(backend: TestBackend, learner: Person = people.learner) {
  const orders = await backend.ordersOf(learner);
  const samples = orders.find(({ id }) => id === sampleOrderId('unpaid'))?.createdAt ?? 0;
  return orders.filter(({ createdAt }) => createdAt > samples);
}

/** Checks that the test created exactly one order, and that its price was charged once. */
export async function theOnePaidOrder(backend: TestBackend, learner?: Person): Promise<Order> {
  const [order, ...others] = await newOrders(backend, learner);
  if (!order) throw new Error('No order was made.');
  expect(others).toEqual([]);
  expect(order.status).toBe('paid_pending_coach_confirm');
  expect(order.charges.map(({ amount }) => amount)).toEqual([order.price.payable]);
  return order;
}
