import contentDigests from './contentDigests.json';
import {
  LEGAL_POLICY_DOCUMENT_TYPES,
  LEGAL_POLICY_VERSION,
  type LegalDocumentType,
  type LegalLocale,
  normalizeLegalLocale,
} from './legalPolicy';

/** The details of a document that are stored with a consent. */
export interface LegalConsentEntry {
  documentType: LegalDocumentType;
  version: string;
  locale: LegalLocale;
  contentHash: string;
}

/** Returns the consents of a user who accepts all documents in this language. */
export function getLegalConsentBundle(requestedLocale: unknown): LegalConsentEntry[] {
  const locale = normalizeLegalLocale(requestedLocale);
  return LEGAL_POLICY_DOCUMENT_TYPES.map((documentType) => ({
    documentType,
    version: LEGAL_POLICY_VERSION,
    locale,
    contentHash: contentDigests[locale][documentType],
  }));
}
