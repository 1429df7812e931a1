/*
 * Turns a coach's request into a stored withdrawal. The key is looked up first, then the amount is
 * checked against the limits, then the target becomes either a cash pickup or a bank transfer, and
 * the balance is compared last. Nothing is stored until all checks have passed; each failure
 * throws a refusal. The stored record starts as 'submitted' with a due time, from which the payout
 * rules take over.
 */
import { randomUUID } from 'node:crypto';

import { SECOND_MS } from '../../../src/domain/durations';
import { type JsonRecord, text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import {
  PICKUP_LOCATIONS,
  type PickupSlot,
  pickupSlots,
  slotsFilledByOthers,
} from '../../data/wallet/cashPickup';
import {
  type Pickup,
  type Transfer,
  type Withdrawal,
  withdrawals,
  withdrawalsOf,
} from '../../data/wallet/withdrawals';
import { balancesOf, walletCurrencyOf } from './balances';
import { maskedNumberOf, ownPayoutAccount, PAYOUT_CURRENCIES } from './payoutAccounts';

const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;
const PICKUPS_AT_A_TIME = 2;
const DECIDED_AFTER_MS = 20 * SECOND_MS;

/**
 * The minimum is ¥5,000, or 30.00 in another currency. If less is available, all of it can be
 * withdrawn.
 */
export function limitsOf(currency: string, availableMinor: number) {
  // With ¥1,200 available the minimum falls to 1200. With nothing available it stays at 5000, so
  // it never becomes zero.
  const least = currency === 'JPY' ? 5000 : 3000;
  return {
    minMinor: availableMinor > 0 ? Math.min(least, availableMinor) : least,
    maxMinor: 3_000_000,
    feeBasisPoints: 250,
  };
}

/**
 * Counts the pickups of all coaches. Confirmed ones still take a place; only cancelled ones free
 * it.
 */
export function hasRoom(state: State, { id }: PickupSlot): boolean {
  const booked = withdrawals(state).filter(
    ({ pickup }) => pickup?.slotId === id && pickup.status !== 'cancelled',
  );
  return booked.length < PICKUPS_AT_A_TIME && !slotsFilledByOthers(state).has(id);
}

function pickupOf(state: State, currency: string, request: JsonRecord): Pickup {
  const { cashPickupLocationId: locationId, cashPickupSlotId: slotId } = request;
  if (currency !== 'JPY') throw refusal(400, 'CASH_WITHDRAWAL_JPY_ONLY');
  const slot = pickupSlots(state).find(({ id }) => id === slotId);
  const isPlace = PICKUP_LOCATIONS.some(({ id }) => id === locationId);
  // A slot id that is not on offer passes this check if the place is known, and gets the 409
  // below, which tells the app to choose again. A slot that belongs to another place is a faulty
  // request.
  if (!isPlace || !slotId || (slot && slot.locationId !== locationId)) {
    throw refusal(400, 'INVALID_CASH_PICKUP_SLOT');
  }
  if (!slot) throw refusal(409, 'CASH_PICKUP_SLOT_UNAVAILABLE');
  if (!hasRoom(state, slot)) throw refusal(409, 'CASH_PICKUP_SLOT_FULL');
  return { slotId: slot.id, status: 'scheduled' };
}

function transferOf(state: State, coachId: string, { payoutAccountId }: JsonRecord): Transfer {
  if (!text(payoutAccountId)) throw refusal(400, 'INVALID_BANK_ACCOUNT');
  const account = ownPayoutAccount(state, coachId, payoutAccountId);
  const currency = account.fields.payout_currency;
  if (!currency) throw refusal(400, 'PAYOUT_ACCOUNT_CURRENCY_REQUIRED');
  // The masked number is stored because the automatic decision reads its ending. The currency is
  // that of the account and can differ from the wallet's.
  return { accountId: account.id, accountNumberMasked: maskedNumberOf(account), currency };
}

function checkedAmount(amountMinor: unknown, currency: string, availableMinor: number) {
  const { minMinor, maxMinor, feeBasisPoints } = limitsOf(currency, availableMinor);
  if (typeof amountMinor !== 'number' || amountMinor <= 0 || amountMinor > maxMinor) {
    throw refusal(400, 'INVALID_AMOUNT');
  }
  // NaN passes the comparisons above and is stopped here.
  if (!Number.isInteger(amountMinor)) throw refusal(400, 'INVALID_AMOUNT_PRECISION');
  if (amountMinor < minMinor) throw refusal(400, 'WITHDRAW_BELOW_MINIMUM');
  // The fee is 2.5 percent, rounded to a whole minor unit: 12,345 gives 308.625, so 309.
  return { amountMinor, feeMinor: Math.round((amountMinor * feeBasisPoints) / 10_000) };
}

export const withdrawalByKey = (state: State, coachId: string, key: unknown) =>
  withdrawalsOf(state, coachId).find(({ idempotencyKey }) => idempotencyKey === key);

/**
 * The fields that, with the amount, must be equal when a key is used again. Their order is part of
 * the stored text, so changing it makes open retries look like conflicts.
 */
const INTENT = ['method', 'payoutAccountId', 'cashPickupLocationId', 'cashPickupSlotId'];

/**
 * Creates a withdrawal and freezes its amount. A repeated request with the same key returns the
 * first withdrawal.
 */
export function requestWithdrawal(state: State, coachId: string, request: JsonRecord): Withdrawal {
  const idempotencyKey = text(request.idempotencyKey);
  if (!UUID.test(idempotencyKey)) throw refusal(400, 'INVALID_IDEMPOTENCY_KEY');
  const intent = JSON.stringify([request.amountMinor, ...INTENT.map((name) => request[name])]);
  const known = withdrawalByKey(state, coachId, idempotencyKey);
  // This comes before the balance check, because the first request already holds the money and a
  // retry could otherwise fail for lack of it.
  if (known && known.intent !== intent) throw refusal(409, 'IDEMPOTENCY_INTENT_CONFLICT');
  if (known) return known;

  const currency = walletCurrencyOf(state, coachId);
  if (!PAYOUT_CURRENCIES.includes(currency)) throw refusal(400, 'WITHDRAW_CURRENCY_NOT_SUPPORTED');
  const { availableMinor } = balancesOf(state, coachId);
  const amounts = checkedAmount(request.amountMinor, currency, availableMinor);
  const target =
    request.method === 'cash_pickup'
      ? { pickup: pickupOf(state, currency, request) }
      : { transfer: transferOf(state, coachId, request) };
  // The minimum and maximum do not cover this case: with ¥6,000 available, ¥7,000 passes
  // checkedAmount.
  if (amounts.amountMinor > availableMinor) throw refusal(409, 'INSUFFICIENT_BALANCE');
  const withdrawal: Withdrawal = {
    id: randomUUID(),
    coachId,
    idempotencyKey,
    intent,
    status: 'submitted',
    currency,
    ...amounts,
    ...target,
    createdAt: state.now(),
    dueAt: state.now() + DECIDED_AFTER_MS,
  };
  withdrawals(state).push(withdrawal);
  return withdrawal;
}
