import { oneOf } from '../fields';

/** The effective date and a revision number. Change it with every change of the documents. */
export const LEGAL_POLICY_VERSION = '2026-08-12.1';
export const LEGAL_POLICY_EFFECTIVE_DATE = '2026-08-12';

/** The status of the built-in documents until the server's manifest has approved them. */
export const LEGAL_POLICY_STATUS = 'draft_legal_review';

/** All lists of documents and consents use this order. */
export const LEGAL_POLICY_DOCUMENT_TYPES = ['terms', 'privacy', 'risk'] as const;
export type LegalDocumentType = (typeof LEGAL_POLICY_DOCUMENT_TYPES)[number];

export const LEGAL_LOCALES = ['en', 'zh-CN', 'zh-TW'] as const;
export type LegalLocale = (typeof LEGAL_LOCALES)[number];

export function normalizeLegalLocale(locale: unknown): LegalLocale {
  return oneOf(LEGAL_LOCALES, locale) ?? 'en';
}
