import { randomUUID } from 'node:crypto';

import { hashPassword } from '../core/passwords';
import { records, type State } from '../core/State';
import { people, SAMPLE_PASSWORD, type Person } from './people';

/** A user as the sign-in service stores it. */
export interface Account {
  id: string;
  /** In lower case; empty if there is none. */
  email: string;
  emailConfirmedAt: string | null;
  /** Digits only, without "+"; empty if there is none. */
  phone: string;
  phoneConfirmedAt: string | null;
  passwordHash: string;
  /** The part of the record that the user can change. */
  metadata: Record<string, unknown>;
  createdAt: string;
  updatedAt: string;
  lastSignInAt: string | null;
}

export const accounts = records<Account[]>((state) => {
  const joined = new Date(state.dataSet.loadedAt);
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

type NewAccount = Partial<Account> & { password?: string | undefined };

/** An account created without a password gets a random one, so nobody can sign in with it. */
export function newAccount({ password = randomUUID(), ...details }: NewAccount): Account {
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
    ...details,
  };
}

export function openAccount(state: State, details: NewAccount): Account {
  const account = newAccount(details);
  accounts(state).push(account);
  return account;
}
