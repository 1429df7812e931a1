/*
 * Adds routes that list a coach's withdrawals, move one withdrawal by a step, add a payout account
 * and occupy a pickup slot. They change the records in `state` directly or through the payout
 * rules.
 */
import type { AddRoutes } from '../backendContext';
import { refusal } from '../core/Refusal';
import { pickupSlots, slotsFilledByOthers } from '../data/wallet/cashPickup';
import { withdrawals, withdrawalsOf } from '../data/wallet/withdrawals';
import { decideWithdrawal, type PayoutStep } from '../rules/wallet/payouts';
import { addSampleAccount } from '../samples/wallets';
import { done, ROOT } from './controlPath';

/** Lets tests read withdrawals, and act as the finance team and as other coaches. */
export const walletControls: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.get(`${ROOT}/withdrawals`, (call) =>
    Response.json(withdrawalsOf(state, call.req.query('coachId') ?? '')),
  );

  web.post(`${ROOT}/withdrawals/:id`, async (call) => {
    const { step } = await call.req.json<{ step: PayoutStep }>();
    const withdrawal = withdrawals(state).find(({ id }) => id === call.req.param('id'));
    // An unknown id ends here, before any step is decided.
    if (!withdrawal) throw refusal(404, 'WITHDRAWAL_NOT_FOUND');
    decideWithdrawal(backend, withdrawal, step);
    return done();
  });

  web.post(`${ROOT}/payout-accounts`, async (call) =>
    Response.json(addSampleAccount(state, await call.req.json())),
  );

  web.post(`${ROOT}/fill-first-pickup-time`, () => {
    const [first] = pickupSlots(state);
    // Marks the first listed slot by its id. With no slots nothing is marked, and the response is
    // still a success.
    if (first) slotsFilledByOthers(state).add(first.id);
    return done();
  });
};
