import { isDeepStrictEqual } from 'node:util';

import { fieldsOf, recordsOf } from '../../src/domain/fields';
import { getLegalConsentBundle } from '../../src/domain/legal/consentBundle';
import { LEGAL_POLICY_VERSION } from '../../src/domain/legal/legalPolicy';
import type { JsonRecord } from '../core/json';
import { refusal } from '../core/Refusal';
import type { Call } from '../hosted/call';

/**
 * Ends the request unless the sender has accepted all current legal documents in their language.
 */
export function requireLegalConsent(call: Call, { legalConsent, locale }: JsonRecord): void {
  const { documents, acknowledged } = fieldsOf(legalConsent);
  const { terms, privacy, risk } = fieldsOf(acknowledged);
  if (call.req.header('x-tarnova-consent-version') !== LEGAL_POLICY_VERSION) {
    throw refusal(426, 'UPGRADE_REQUIRED');
  }
  if (risk !== true) throw refusal(400, 'RISK_NOTICE_REQUIRED');
  const inForce = getLegalConsentBundle(locale ?? recordsOf(documents)[0]?.locale);
  if (terms !== true || privacy !== true || !isDeepStrictEqual(documents, inForce)) {
    throw refusal(400, 'CONSENT_VERSION_REQUIRED');
  }
}
