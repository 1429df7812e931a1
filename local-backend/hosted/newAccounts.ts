import { isDeepStrictEqual } from 'node:util';

import { getLegalConsentBundle } from '../../src/domain/legal/consentBundle';
import type { JsonRecord } from '../core/json';
import type { State } from '../core/State';
import { type Account, openAccount } from '../data/accounts';
import { neutralName } from '../data/neutralNames';
import { registrationConsents } from '../data/registrationConsents';
import { openUser } from '../data/users';
import type { Contact } from './contacts';
import { signInRefusal } from './signInResponses';

/**
 * Creates an account under the same conditions as the hosted project: its database accepts only
 * people who chose a role and agreed to the current legal documents, and reports any other case as
 * a general error.
 */
export function register(
  state: State,
  { kind, value }: Contact,
  metadata: JsonRecord,
  password?: string,
): Account {
  const nonce = String(metadata.legal_registration_nonce);
  const documents = getLegalConsentBundle(metadata.preferred_language);
  const hasAgreed =
    registrationConsents(state).get(nonce)?.replace('+', '') === value &&
    isDeepStrictEqual(metadata.legal_policy_manifest, documents);
  if (!hasAgreed || (metadata.role !== 'student_parent' && metadata.role !== 'coach')) {
    throw signInRefusal(500, 'unexpected_failure', 'Database error saving new user');
  }
  registrationConsents(state).delete(nonce);
  const account = openAccount(state, { [kind]: value, metadata, password });
  openUser(state, account, neutralName());
  return account;
}
