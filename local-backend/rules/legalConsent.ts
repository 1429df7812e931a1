import { isDeepStrictEqual } from 'node:util';

import { fieldsOf, recordsOf } from '../../src/domain/fields';
import { getLegalConsentBundle } from '../../src/domain/legal/consentBundle';
import {
  LEGAL_POLICY_DOCUMENT_TYPES,
  LEGAL_POLICY_VERSION,
} from '../../src/domain/legal/legalPolicy';
import { refusal } from '../core/refusal';
import type { Call } from '../hosted/call';

/** Ends a call unless its sender has accepted each of the documents in force. */
export function requireLegalConsent(call: Call, consent: unknown): void {
  const { documents, acknowledged } = fieldsOf(consent);
  const isCurrent =
    call.req.header('x-tarnova-consent-version') === LEGAL_POLICY_VERSION &&
    isDeepStrictEqual(documents, getLegalConsentBundle(recordsOf(documents)[0]?.locale)) &&
    LEGAL_POLICY_DOCUMENT_TYPES.every((type) => fieldsOf(acknowledged)[type] === true);
  if (!isCurrent) throw refusal(400, 'LEGAL_CURRENT_CONSENTS_REQUIRED');
}
