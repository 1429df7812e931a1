// Contains all documents in all languages, so import this module only to show a document.
import contentDigests from './contentDigests.json';
import { privacy as enPrivacy } from './en/privacy';
import { risk as enRisk } from './en/risk';
import { terms as enTerms } from './en/terms';
import {
  LEGAL_POLICY_EFFECTIVE_DATE,
  LEGAL_POLICY_STATUS,
  LEGAL_POLICY_VERSION,
  type LegalDocumentType,
  type LegalLocale,
  normalizeLegalLocale,
} from './legalPolicy';
import type { LegalText } from './legalText';
import { privacy as zhCnPrivacy } from './zh-CN/privacy';
import { risk as zhCnRisk } from './zh-CN/risk';
import { terms as zhCnTerms } from './zh-CN/terms';
import { privacy as zhTwPrivacy } from './zh-TW/privacy';
import { risk as zhTwRisk } from './zh-TW/risk';
import { terms as zhTwTerms } from './zh-TW/terms';

/**
 * One document in one language, ready to show: each section's sentences are already joined into
 * one text.
 */
export interface LegalDocument {
  type: LegalDocumentType;
  locale: LegalLocale;
  version: string;
  effectiveDate: string;
  status: string;
  /**
   * Looked up in contentDigests.json and not calculated here. `getLegalConsentBundle` reads the
   * same entry, so the document shown and the stored consent carry the same hash for the same
   * locale.
   */
  contentHash: string;
  title: string;
  summary: string;
  sections: { heading: string; body: string }[];
}

/**
 * The nested `Record` types make the compiler demand every document type in every locale, so the
 * lookup below needs no fallback.
 */
const TEXTS: Record<LegalLocale, Record<LegalDocumentType, LegalText>> = {
  en: { terms: enTerms, privacy: enPrivacy, risk: enRisk },
  'zh-CN': { terms: zhCnTerms, privacy: zhCnPrivacy, risk: zhCnRisk },
  'zh-TW': { terms: zhTwTerms, privacy: zhTwPrivacy, risk: zhTwRisk },
};

export function getLegalDocument(requestedLocale: unknown, type: LegalDocumentType): LegalDocument {
  const locale = normalizeLegalLocale(requestedLocale);
  const { title, summary, sections } = TEXTS[locale][type];
  // Chinese sentences follow each other without a space. The separator becomes part of `body` and
  // so of the text that is digested: ['A.', 'B.'] gives 'A. B.' in English.
  const betweenSentences = locale === 'en' ? ' ' : '';
  return {
    type,
    locale,
    version: LEGAL_POLICY_VERSION,
    effectiveDate: LEGAL_POLICY_EFFECTIVE_DATE,
    status: LEGAL_POLICY_STATUS,
    contentHash: contentDigests[locale][type],
    title,
    summary,
    sections: sections.map(({ heading, body }) => ({
      heading,
      body: body.join(betweenSentences),
    })),
  };
}

/** The text from which a document's digest is calculated. */
export function legalPlainText({ title, summary, sections }: LegalDocument): string {
  // Keeps each heading directly before its body.
  const paragraphs = sections.flatMap(({ heading, body }) => [heading, body]);
  // The order and the blank lines count for the digest, so changing either calls for new digests
  // even if no wording changes. Two sections give six paragraphs with five separators. Version,
  // status and effective date are left out and do not affect it.
  return [title, summary, ...paragraphs].join('\n\n');
}
