import { formatNumber } from '../../../src/domain/formatters';
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type PaymentAttempt, paymentAttempts } from '../../data/paymentAttempts';
import type { Call } from '../../hosted/call';
import { charge } from '../../rules/paymentAttempts';

export const TEST_PAYMENTS = '/test-payments';

/**
 * Returns the attempt with the secret in the path. As with the real service, everybody who knows
 * the secret can pay.
 */
export function requestedAttempt(state: State, call: Call): PaymentAttempt {
  const attempt = paymentAttempts(state).find(({ secret }) => secret === call.req.param('secret'));
  if (!attempt) throw refusal(404, 'not_found');
  return attempt;
}

export const amountText = ({ amount, order }: PaymentAttempt): string =>
  formatNumber(amount, 'en', { style: 'currency', currency: order.price.currency });

/** The part of the payment service that the app's test payment sheet uses. */
export const testPaymentService: AddRoutes = (backend) => {
  const { web, state } = backend;
  const path = `${TEST_PAYMENTS}/intents/:secret`;

  function openIntent(call: Call): PaymentAttempt {
    const attempt = requestedAttempt(state, call);
    if (attempt.status !== 'open') throw refusal(409, 'payment_intent_unexpected_state');
    return attempt;
  }

  web.get(path, (call) => Response.json({ amount: amountText(openIntent(call)) }));

  web.post(path, (call) => {
    charge(backend, openIntent(call));
    return Response.json({});
  });
};
