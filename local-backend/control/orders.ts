/*
 * Adds routes that create an order up to a chosen stage, list a learner's orders and settle an
 * order either way. The work is done by the same `state` records and order rules that the imports
 * provide.
 */
import type { AddRoutes } from '../backendContext';
import { refusal } from '../core/Refusal';
import { findOrder, orders } from '../data/orders';
import { acceptOrder } from '../rules/orders/booking';
import { decideOrder } from '../rules/orders/completion';
import { takePayment } from '../rules/orders/payments';
import { placeSampleOrder, type SampleLesson } from '../samples/sampleLesson';
import { done, ROOT } from './controlPath';

/** The default is a paid lesson in the afternoon, eleven days ahead. */
export interface OrderRequest extends Partial<SampleLesson> {
  upTo?: 'placed' | 'paid' | 'accepted';
}

/**
 * Lets tests create orders without the booking screens, read them with their charges, and decide
 * disputes.
 */
export const orderControls: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.post(`${ROOT}/orders`, async (call) => {
    const { upTo = 'paid', ...lesson } = await call.req.json<OrderRequest>();
    // A `times` list in the request replaces the default list as a whole.
    const order = placeSampleOrder(state, { times: [[11, 'afternoon']], ...lesson });
    // The stages build on each other: `placed` skips both steps, `paid` takes the payment, and
    // `accepted` takes the payment and then accepts.
    if (upTo !== 'placed') takePayment(backend, order, 'credit_card');
    if (upTo === 'accepted') acceptOrder(backend, order);
    return Response.json(order);
  });

  web.get(`${ROOT}/orders`, (call) =>
    Response.json(
      orders(state).filter(({ learnerId }) => learnerId === call.req.query('learnerId')),
    ),
  );

  web.post(`${ROOT}/orders/:id/:outcome{refund|pay}`, (call) => {
    const order = findOrder(state, call.req.param('id'));
    if (!order) throw refusal(404, 'ORDER_NOT_FOUND');
    // The route admits only these two outcomes; the comparison narrows the string to the literals.
    decideOrder(backend, order, call.req.param('outcome') === 'pay' ? 'pay' : 'refund');
    return done();
  });
};
