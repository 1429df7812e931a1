import { getLegalConsentBundle, type LegalConsentEntry } from '@/domain/legal/consentBundle';
import type { LegalDocument } from '@/domain/legal/documents';
import {
  LEGAL_POLICY_DOCUMENT_TYPES,
  LEGAL_POLICY_VERSION,
  type LegalDocumentType,
  normalizeLegalLocale,
} from '@/domain/legal/legalPolicy';
import { isApprovedLegalPolicyManifest } from '@/domain/legal/policyManifest';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';

const UNAVAILABLE = 'LEGAL_APPROVED_POLICY_UNAVAILABLE';

export type LegalAcknowledgements = Readonly<Record<LegalDocumentType, boolean>>;

/** The documents that the user agreed to, as sent with payment and contract requests. */
interface LegalConsent {
  documents: LegalConsentEntry[];
  acknowledged: LegalAcknowledgements;
}

/** The headers of a request that carries a consent. */
export function mobileLegalHeaders() {
  return {
    'X-Tarnova-App-Version': getMobileAppVersion(),
    'X-Tarnova-Consent-Version': LEGAL_POLICY_VERSION,
  };
}

export function mobileLegalConsent(
  locale: string,
  acknowledged: LegalAcknowledgements,
): LegalConsent {
  return { documents: getLegalConsentBundle(locale), acknowledged };
}

/**
 * Returns the bundled legal documents, in the order of their types. Rejects unless the backend
 * confirms that exactly these versions are in force now.
 */
async function getApprovedLegalManifest(requestedLocale: string): Promise<LegalDocument[]> {
  const locale = normalizeLegalLocale(requestedLocale);
  try {
    const { data } = await getSupabase().rpc('release015_get_current_legal_policies', {
      p_locale: locale,
    });
    if (!isApprovedLegalPolicyManifest(locale, data)) throw new Error(UNAVAILABLE);
    const { getLegalDocument } = await import('@/domain/legal/documents');
    return LEGAL_POLICY_DOCUMENT_TYPES.map((type) => ({
      ...getLegalDocument(locale, type),
      status: 'approved',
    }));
  } catch {
    throw new Error(UNAVAILABLE);
  }
}

/** Returns one of the approved documents; rejects like `getApprovedLegalManifest`. */
export async function getApprovedLegalDocument(
  locale: string,
  type: LegalDocumentType,
): Promise<LegalDocument> {
  const documents = await getApprovedLegalManifest(locale);
  const document = documents.find((candidate) => candidate.type === type);
  if (!document) throw new Error(UNAVAILABLE);
  return document;
}
