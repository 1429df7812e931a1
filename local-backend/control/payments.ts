import { paymentService, type PaymentServiceSettings } from '../data/paymentAttempts';
import type { Family } from '../family';
import { done, ROOT } from './controlPath';

/** Tests make the payment service slow, unavailable or one of checkout pages only. */
export const paymentControls: Family = ({ web, state }) => {
  web.post(`${ROOT}/payment-service`, async (call) => {
    Object.assign(paymentService(state), await call.req.json<Partial<PaymentServiceSettings>>());
    return done();
  });
};
