import { refusal } from '../core/refusal';
import { findOrder, orders } from '../data/orders';
import type { Family } from '../family';
import { acceptOrder } from '../rules/orders/booking';
import { decideOrder } from '../rules/orders/completion';
import { takePayment } from '../rules/orders/payments';
import { placeSampleOrder, type SampleLesson } from '../samples/sampleLesson';
import { done, ROOT } from './controlPath';

/** By default a paid lesson on the afternoon of the eleventh day. */
export interface OrderWish extends Partial<SampleLesson> {
  upTo?: 'placed' | 'paid' | 'accepted';
}

/** Tests book without the wizard, read orders and charges, and decide as our team would. */
export const orderControls: Family = (backend) => {
  const { web, state } = backend;

  web.post(`${ROOT}/orders`, async (call) => {
    const { upTo = 'paid', ...lesson } = await call.req.json<OrderWish>();
    const order = placeSampleOrder(state, { times: [[11, 'afternoon']], ...lesson });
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
    decideOrder(backend, order, call.req.param('outcome') === 'pay' ? 'pay' : 'refund');
    return done();
  });
};
