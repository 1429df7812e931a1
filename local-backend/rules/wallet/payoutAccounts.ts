import { randomUUID } from 'node:crypto';

import {
  IBAN_LENGTHS,
  isValidCountryIban,
  isValidRoutingNumber,
} from '../../../src/domain/bankNumbers';
import { isRecord, type JsonRecord, text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import {
  type PayoutAccount,
  payoutAccounts,
  payoutAccountsOf,
} from '../../data/wallet/payoutAccounts';
import { isRunning, withdrawalsOf } from '../../data/wallet/withdrawals';

export const PAYOUT_CURRENCIES = ['CNY', 'HKD', 'JPY', 'USD', 'EUR'];

const OWN_TEMPLATES = ['JP', 'CN', 'HK', 'MO', 'TW'];
const COUNTRIES = [...OWN_TEMPLATES, 'SG', 'US', ...IBAN_LENGTHS.keys()];

type Details = Pick<PayoutAccount, 'country' | 'fields'>;

const templateOf = (country: string) => (OWN_TEMPLATES.includes(country) ? country : 'INTL');

function numberOf({ country, fields }: Details): string {
  if (fields.hk_path === 'fps') return fields.hk_fps_id ?? '';
  return fields[`${country.toLowerCase()}_account_number`] ?? fields.intl_account_identifier ?? '';
}

export const maskedNumberOf = (account: Details): string => `•••• ${numberOf(account).slice(-4)}`;

/** The FPS payment system needs no bank name. */
export const bankNameOf = ({ country, fields }: Details): string =>
  fields[`${templateOf(country).toLowerCase()}_bank_name`] || 'FPS';

/** Returns the submitted bank details, or ends the request if no money can be sent to them. */
export function checkedDetails({ countryCode, template, fields: sent }: JsonRecord): Details {
  const entries = Object.entries(isRecord(sent) ? sent : {});
  const fields = Object.fromEntries(entries.map(([name, value]) => [name, text(value).trim()]));
  const country = text(countryCode);
  const number = numberOf({ country, fields });
  const isSound =
    COUNTRIES.includes(country) &&
    template === templateOf(country) &&
    PAYOUT_CURRENCIES.includes(fields.payout_currency ?? '') &&
    fields.ownership_attested === 'true' &&
    Boolean(fields.beneficiary_name && fields.beneficiary_phone && number) &&
    (!IBAN_LENGTHS.has(country) || isValidCountryIban(number, country)) &&
    (country !== 'US' || isValidRoutingNumber(fields.local_clearing_code ?? ''));
  if (!isSound) throw refusal(400, 'INVALID_BANK_ACCOUNT');
  return { country, fields };
}

/** Returns a coach's own account. For anybody else it does not exist. */
export function ownPayoutAccount(state: State, coachId: string, id: unknown): PayoutAccount {
  const account = payoutAccountsOf(state, coachId).find((own) => own.id === id);
  if (!account) throw refusal(404, 'BANK_ACCOUNT_NOT_FOUND');
  return account;
}

/** Adds an account. A coach's first account becomes the default. */
export function addPayoutAccount(state: State, coachId: string, details: Details): PayoutAccount {
  const isDefault = payoutAccountsOf(state, coachId).length === 0;
  const account = { id: randomUUID(), coachId, ...details, isDefault };
  payoutAccounts(state).push(account);
  return account;
}

export function makeDefault(state: State, account: PayoutAccount): void {
  for (const own of payoutAccountsOf(state, account.coachId)) own.isDefault = own === account;
}

export function removePayoutAccount(state: State, account: PayoutAccount): void {
  const running = withdrawalsOf(state, account.coachId).filter(isRunning);
  if (running.some(({ transfer }) => transfer?.accountId === account.id)) {
    throw refusal(409, 'PAYOUT_ACCOUNT_IN_USE');
  }
  payoutAccounts(state).splice(payoutAccounts(state).indexOf(account), 1);
  const [oldest] = payoutAccountsOf(state, account.coachId);
  if (account.isDefault && oldest) makeDefault(state, oldest);
}
