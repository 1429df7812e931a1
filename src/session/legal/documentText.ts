import type { LegalDocument } from '@/domain/legal/documents';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

/** What the documents are called where their texts are not at hand. */
export const LEGAL_TITLES: Readonly<Record<LegalDocumentType, MessageKey>> = {
  terms: 'agreement.termsTitle',
  privacy: 'agreement.privacyTitle',
  risk: 'agreement.riskTitle',
};

/** Tells one version of a document from another. */
export function documentStamp({ version, effectiveDate, contentHash }: LegalDocument): string {
  return [version, effectiveDate, `${contentHash.slice(0, 12)}…`].join(' · ');
}
