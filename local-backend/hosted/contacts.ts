import { text, type JsonRecord } from '../core/json';
import type { State } from '../core/State';
import { accounts, type Account } from '../data/accounts';
import { signInRefusal } from './signInResponses';

/** An e-mail address in lower case, or the digits of a phone number. */
export interface Contact {
  kind: 'email' | 'phone';
  value: string;
}

export const phoneDigits = (phone: unknown) => text(phone).replace(/[+\s]/g, '');

/** The e-mail address or phone number in the body of a sign-in request. */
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

/** Sets a confirmed contact. The account can be signed in to with it from now on. */
export function confirmContact(account: Account, { kind, value }: Contact): void {
  account[kind] = value;
  account[`${kind}ConfirmedAt`] = new Date().toISOString();
}
