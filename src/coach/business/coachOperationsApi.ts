import type { Locale } from '@/i18n/locales';
import { queryOf } from '@/runtime/network/webUrls';

import { COACH_API, ignoreResponse, readCoachRecord, writeCoachRecord } from '../callCoachApi';
import { readCashPickupOptions } from './records/cashPickupRecords';
import { readReviewInsights } from './records/insightsRecord';
import { readCoachOperations } from './records/operationsRecord';
import {
  type PayoutFields,
  readBankOption,
  readPayoutAccount,
} from './records/payoutAccountRecords';
import {
  pageOf,
  readFoundWithdrawal,
  readLedgerItem,
  readMadeWithdrawal,
  readWalletSummary,
  readWithdrawal,
} from './records/walletRecords';

export { randomUuid as createIdempotencyKey } from '@/platform/randomUuid';

const WITHDRAWALS = `${COACH_API}/withdrawals`;
const CASH = `${COACH_API}/cash-withdrawals`;
const ACCOUNTS = `${COACH_API}/payout-accounts`;
const CHANGES = { changes: 'coachEarnings' } as const;

const pageQuery = (cursor?: string) => queryOf({ limit: 20, cursor });
const accountPath = (id: string) => `${ACCOUNTS}/${encodeURIComponent(id)}`;

export function fetchCoachOperations(locale: Locale, signal?: AbortSignal) {
  const path = `${COACH_API}/operations/bootstrap?${queryOf({ locale })}`;
  return readCoachRecord(readCoachOperations, path, { signal });
}

export function fetchReviewInsights() {
  return readCoachRecord(readReviewInsights, `${COACH_API}/review-insights`);
}

export function fetchCoachWallet() {
  return readCoachRecord(readWalletSummary, `${COACH_API}/wallet`);
}

export function fetchWalletLedger(cursor?: string) {
  return readCoachRecord(pageOf(readLedgerItem), `${COACH_API}/wallet/ledger?${pageQuery(cursor)}`);
}

export function fetchWithdrawals(cursor?: string) {
  return readCoachRecord(pageOf(readWithdrawal), `${WITHDRAWALS}?${pageQuery(cursor)}`);
}

export function fetchCashPickupOptions() {
  return readCoachRecord(readCashPickupOptions, `${CASH}/options`);
}

function createWithdrawal(details: object, idempotencyKey: string, signal?: AbortSignal) {
  return writeCoachRecord(readMadeWithdrawal, WITHDRAWALS, {
    ...CHANGES,
    method: 'POST',
    headers: { 'Idempotency-Key': idempotencyKey },
    body: { ...details, idempotencyKey },
    signal,
  });
}

export function submitWithdrawal(
  payoutAccountId: string,
  amountMinor: number,
  key: string,
  signal?: AbortSignal,
) {
  return createWithdrawal({ payoutAccountId, amountMinor }, key, signal);
}

export function submitCashWithdrawal(
  cashPickupLocationId: string,
  cashPickupSlotId: string,
  amountMinor: number,
  key: string,
  signal?: AbortSignal,
) {
  const pickup = { method: 'cash_pickup', cashPickupLocationId, cashPickupSlotId };
  return createWithdrawal({ ...pickup, amountMinor }, key, signal);
}

/**
 * Fails with status 404 only when no withdrawal was ever made with the key. A response without a
 * withdrawal is a different failure, after which the outcome is still unknown.
 */
export function fetchWithdrawalByIdempotencyKey(idempotencyKey: string, signal?: AbortSignal) {
  const path = `${WITHDRAWALS}?${queryOf({ idempotencyKey })}`;
  return readCoachRecord(readFoundWithdrawal, path, { signal });
}

export function confirmCashWithdrawalReceived(id: string) {
  const path = `${CASH}/${encodeURIComponent(id)}/confirm`;
  return writeCoachRecord(ignoreResponse, path, { ...CHANGES, method: 'POST' });
}

export function fetchPayoutAccounts() {
  return readCoachRecord(pageOf(readPayoutAccount), ACCOUNTS);
}

/** Includes all bank details, which must not be stored anywhere. */
export function fetchPayoutAccount(id: string) {
  return readCoachRecord(readPayoutAccount, accountPath(id));
}

export function fetchPayoutBankOptions(catalogCountry: string) {
  return readCoachRecord(pageOf(readBankOption), `${ACCOUNTS}?${queryOf({ catalogCountry })}`);
}

export function createPayoutAccount(countryCode: string, template: string, fields: PayoutFields) {
  const body = { countryCode, template, fields };
  return writeCoachRecord(ignoreResponse, ACCOUNTS, { ...CHANGES, method: 'POST', body });
}

export function updatePayoutAccount(
  id: string,
  countryCode: string,
  template: string,
  fields: PayoutFields,
) {
  const body = { countryCode, template, fields };
  return writeCoachRecord(ignoreResponse, accountPath(id), { ...CHANGES, method: 'PATCH', body });
}

export function setDefaultPayoutAccount(id: string) {
  const body = { isDefault: true };
  return writeCoachRecord(ignoreResponse, accountPath(id), { ...CHANGES, method: 'PATCH', body });
}

export function deletePayoutAccount(id: string) {
  return writeCoachRecord(ignoreResponse, accountPath(id), { ...CHANGES, method: 'DELETE' });
}
