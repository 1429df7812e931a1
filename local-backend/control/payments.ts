import type { AddRoutes } from '../backendContext';
import { paymentService, type PaymentServiceSettings } from '../data/paymentAttempts';
import { done, ROOT } from './controlPath';

/** Lets tests make the payment service slow, unavailable, or limited to its checkout page. */
export const paymentControls: AddRoutes = ({ web, state }) => {
  web.post(`${ROOT}/payment-service`, async (call) => {
    Object.assign(paymentService(state), await call.req.json<Partial<PaymentServiceSettings>>());
    return done();
  });
};
