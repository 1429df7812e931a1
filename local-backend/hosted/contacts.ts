import { text, type JsonRecord } from '../core/json';
import type { State } from '../core/state';
import { accounts, type Account } from '../data/accounts';
import { signInRefusal } from './signInAnswers';

/** An e-mail address in lower case, or the digits of a phone number. */
export interface Contact {
  kind: 'email' | 'phone';
  value: string;
}

export const phoneDigits = (phone: unknown) => text(phone).replace(/[+\s]/g, '');

/** Whom a call to the sign-in service is about. */
export function sentContact(body: JsonRecord): Contact {
  const email = text(body.email).toLowerCase();
  const phone = phoneDigits(body.phone);
  if (email) return { kind: 'email', value: email };
  if (phone) return { kind: 'phone', value: phone };
  throw signInRefusal(400, 'validation_failed', 'missing email or phone');
}

export function accountAt(state: State, { kind, value }: Contact): Account | undefined {
  return accounts(state).find((account) => account[kind] === value);
}

/** Makes a contact the account's own; from now on it can be signed in with. */
export function confirmContact(account: Account, { kind, value }: Contact): void {
  account[kind] = value;
  account[`${kind}ConfirmedAt`] = new Date().toISOString();
}
