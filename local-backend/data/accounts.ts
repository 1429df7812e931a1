import { randomUUID } from 'node:crypto';

import { hashPassword } from '../core/passwords';
import { records, type State } from '../core/state';
import { people, SAMPLE_PASSWORD, type Person } from './people';

/** What the sign-in service knows of a user. */
export interface Account {
  id: string;
  /** Lower case; empty when there is none. */
  email: string;
  emailConfirmedAt: string | null;
  /** Digits only, without "+"; empty when there is none. */
  phone: string;
  phoneConfirmedAt: string | null;
  passwordHash: string;
  /** The part that the user may write. */
  metadata: Record<string, unknown>;
  createdAt: string;
  updatedAt: string;
  lastSignInAt: string | null;
}

export const accounts = records<Account[]>((state) => {
  const joined = new Date(state.dataSet.madeAt);
  joined.setFullYear(joined.getFullYear() - 1);
  const joinedAt = joined.toISOString();
  const passwordHash = hashPassword(SAMPLE_PASSWORD);
  return Object.values<Person>(people).map((person) => ({
    id: person.id,
    email: person.email,
    emailConfirmedAt: joinedAt,
    phone: person.phone,
    phoneConfirmedAt: person.phone ? joinedAt : null,
    passwordHash,
    metadata: { display_name: person.name, preferred_language: person.language },
    createdAt: joinedAt,
    updatedAt: joinedAt,
    lastSignInAt: null,
  }));
});

export function findAccount(state: State, id: unknown): Account | undefined {
  return accounts(state).find((account) => account.id === id);
}

type AccountWish = Partial<Account> & { password?: string | undefined };

/** Nobody knows the password of an account that is made without one. */
export function newAccount({ password = randomUUID(), ...given }: AccountWish): Account {
  const now = new Date().toISOString();
  return {
    id: randomUUID(),
    email: '',
    emailConfirmedAt: null,
    phone: '',
    phoneConfirmedAt: null,
    passwordHash: hashPassword(password),
    metadata: {},
    createdAt: now,
    updatedAt: now,
    lastSignInAt: null,
    ...given,
  };
}

export function openAccount(state: State, wish: AccountWish): Account {
  const account = newAccount(wish);
  accounts(state).push(account);
  return account;
}
