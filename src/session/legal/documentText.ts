import type { LegalDocument } from '@/domain/legal/documents';

/** Tells one version of a document from another. */
export function documentStamp({ version, effectiveDate, contentHash }: LegalDocument): string {
  return [version, effectiveDate, `${contentHash.slice(0, 12)}…`].join(' · ');
}

export function documentText(document: LegalDocument): string {
  const { title, summary, sections } = document;
  const paragraphs = sections.flatMap(({ heading, body }) => [heading, body]);
  return [title, documentStamp(document), summary, ...paragraphs].join('\n\n');
}
