import type { LegalDocument } from '@/domain/legal/documents';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

/** The titles for places where the documents themselves are not loaded. */
export const LEGAL_TITLES: Readonly<Record<LegalDocumentType, MessageKey>> = {
  terms: 'agreement.termsTitle',
  privacy: 'agreement.privacyTitle',
  risk: 'agreement.riskTitle',
};

/** Identifies the version of a document. */
export function documentStamp({ version, effectiveDate, contentHash }: LegalDocument): string {
  return [version, effectiveDate, `${contentHash.slice(0, 12)}…`].join(' · ');
}
