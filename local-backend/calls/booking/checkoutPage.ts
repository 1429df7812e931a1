/*
 * Plays the part of a payment provider's hosted checkout page. `openCheckoutPage` opens a payment
 * attempt and puts its secret into a URL; the page at that URL shows the amount and lets the
 * tester pay, be declined or cancel. Each choice leads back to the app through a return link,
 * which is just a hint: the app has to ask the server for the actual status.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import type { State } from '../../core/State';
import type { Order, PaymentChannel } from '../../data/orders';
import type { PaymentAttempt } from '../../data/paymentAttempts';
import type { Call } from '../../hosted/call';
import { charge, openAttempt } from '../../rules/paymentAttempts';
import { amountText, requestedAttempt, TEST_PAYMENTS } from './testPaymentService';

const PAGES = `${TEST_PAYMENTS}/checkout`;

/** What the return link says. After a payment, the real page's link names only the session. */
const RESULTS: Record<string, string | undefined> = { decline: 'failed', cancel: 'cancelled' };

/** Starts an attempt that is paid on the checkout page, and returns the page's URL. */
export function openCheckoutPage(state: State, call: Call, order: Order, channel: PaymentChannel) {
  const attempt = openAttempt(state, order, { purpose: 'order', place: 'checkoutPage', channel });
  // The path is resolved against the URL of the current request, so the page has the same host and
  // port that the app used to reach the server.
  return new URL(`${PAGES}/${attempt.secret}`, call.req.url).href;
}

/**
 * Without a result the parameter is left out, because spreading `undefined` adds nothing. After
 * "decline", the link ends with `&result=failed`.
 */
function returnLink({ secret, order }: PaymentAttempt, result?: string): string {
  const link = { session_id: secret, order_id: order.id, ...(result && { result }) };
  const query = new URLSearchParams(link);
  return `/app/payment/return?${query}`;
}

function pageOf(attempt: PaymentAttempt): string {
  // An attempt that is paid, cancelled or replaced gets a link back instead of buttons, so
  // reloading an old page offers no second payment.
  const ways =
    attempt.status === 'open'
      ? `<button name="choice" value="pay">Pay</button>
         <button name="choice" value="decline">Be declined</button>
         <button name="choice" value="cancel">Cancel</button>`
      : `<span>This page takes no more payments.</span>
         <a href="${returnLink(attempt)}">Return to the app</a>`;
  // The form has no `action`, so it posts to the page's own URL, which contains the secret. The
  // clicked button supplies `choice`.
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<link rel="icon" href="data:,">
<title>Test checkout</title>
<style>
  form { display: grid; gap: 12px; max-width: 360px; margin: 12vh auto; padding: 16px;
         font: 16px/1.5 Roboto, system-ui, sans-serif; color: #1f2937; }
  h1, p { margin: 0; }
  p { padding: 12px; border-radius: 8px; background: #fffbeb; color: #92400e; }
  strong { font-size: 32px; }
  button { min-height: 48px; border: 1px solid #6b7280; border-radius: 8px; background: none;
           color: inherit; font: inherit; font-weight: 600; cursor: pointer; }
  button[value=pay] { border: 0; background: #1f2937; color: #fff; }
</style>
<form method="post">
  <h1>Test checkout</h1>
  <p>This is a test. No card is asked for and no money moves.</p>
  <span>Tarnova order ${attempt.order.number}</span>
  <strong>${amountText(attempt)}</strong>
  ${ways}
</form>
</html>`;
}

/** The payment service's checkout page, which returns to the app with a link. */
export const checkoutPage: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.get(`${PAGES}/:secret`, (call) => call.html(pageOf(requestedAttempt(state, call))));

  web.post(`${PAGES}/:secret`, async (call) => {
    // The body is read before the attempt is looked up. Nothing is awaited between the status
    // check and the charge, so a second click meets the status that the first one left behind.
    const choice = text((await call.req.parseBody()).choice);
    const attempt = requestedAttempt(state, call);
    if (attempt.status !== 'open') return call.html(pageOf(attempt));
    // Declining or cancelling leaves the attempt as it is, so the learner can go back to the page
    // and still pay.
    if (choice === 'pay') charge(backend, attempt);
    // Status 303 makes the browser load the return link with GET instead of posting the form
    // again. Paying has no entry in `RESULTS`, so its link carries no result.
    return call.redirect(returnLink(attempt, RESULTS[choice]), 303);
  });
};
