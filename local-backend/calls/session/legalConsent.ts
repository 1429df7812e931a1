/*
 * Registers two procedures that guests may call while signing up. One hands out the policy
 * manifest for a locale; the other checks the documents sent back and stores the contact under a
 * fresh nonce, which the caller receives.
 */
import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';

import { getLegalConsentBundle } from '../../../src/domain/legal/consentBundle';
import { expectedLegalPolicyManifest } from '../../../src/domain/legal/policyManifest';
import type { AddRoutes } from '../../backendContext';
import { registrationConsents } from '../../data/registrationConsents';
import { queryRefusal } from '../../hosted/rest';

/**
 * Returns the current legal documents, which are those in the app, and records the consent before a
 * registration.
 */
export const legalConsent: AddRoutes = ({ procedures, state }) => {
  procedures.set('release015_get_current_legal_policies', {
    guest: true,
    run: ({ p_locale: locale }) => expectedLegalPolicyManifest(locale),
  });

  procedures.set('release015_begin_registration_consent', {
    guest: true,
    run({ p_documents: documents, p_locale: locale, p_flow_binding: contact }) {
      // The comparison is deep and strict, so one missing, extra or changed field refuses the
      // consent, while the order of keys does not matter.
      const isCurrent = isDeepStrictEqual(documents, getLegalConsentBundle(locale));
      if (!isCurrent || typeof contact !== 'string' || !contact) {
        throw queryRefusal(400, 'P0001', 'LEGAL_CURRENT_CONSENTS_REQUIRED');
      }
      const nonce = randomUUID();
      // The nonce is the key and the contact is the value, which ties the consent to one address
      // or number.
      registrationConsents(state).set(nonce, contact);
      return nonce;
    },
  });
};
