/*
 * Checks that the legal documents, their digests, the consent bundle and the server's policy
 * manifest agree with one another. The first group runs over every language and document type and
 * looks at the text itself. The later tests follow the same documents through language fallback,
 * the list a user consents to and the comparison with the rows a server sends. The expected
 * manifest is built from the built-in documents, so no server is involved.
 */
import { createHash } from 'node:crypto';

import { PRODUCTION_CANONICAL_ORIGIN } from '@/runtime/config/productionContract';

import { getLegalConsentBundle } from './consentBundle';
import { getLegalDocument } from './documents';
import { LEGAL_LOCALES, LEGAL_POLICY_DOCUMENT_TYPES, normalizeLegalLocale } from './legalPolicy';
import { LEGAL_SITE_URL } from './operator';
import { expectedLegalPolicyManifest, isApprovedLegalPolicyManifest } from './policyManifest';

/**
 * Three languages with three types each give nine documents. The list is built while the module
 * loads because describe.each needs its table before any test runs.
 */
const DOCUMENTS = LEGAL_LOCALES.flatMap((locale) =>
  LEGAL_POLICY_DOCUMENT_TYPES.map((type) => getLegalDocument(locale, type)),
);

// The runner fills $type and $locale from the fields of each document, so a failure names the
// document to look at.
describe.each(DOCUMENTS)('the $type document in $locale', (document) => {
  test('has the digest of its text, or else `npm run legal:digests` must be run', () => {
    const parts = [document.title, document.summary];
    // Here the body is already one string, not the list of sentences in the source, so the digest
    // covers the paragraph as it is joined.
    for (const { heading, body } of document.sections) parts.push(heading, body);
    // The order of the parts and the blank line between them belong to the digest: a document with
    // one section is hashed as title, summary, heading and body, separated by "\n\n". Changing
    // either would alter every digest even if no wording changed.
    const digest = createHash('sha256').update(parts.join('\n\n')).digest('hex');
    expect(document.contentHash).toBe(digest);
  });

  test('has the same numbered sections as the English one, each with a paragraph of plain text', () => {
    // For the English documents this compares the text with itself, so there only the checks
    // inside the loop can fail.
    const english = getLegalDocument('en', document.type);
    expect(document.sections).toHaveLength(english.sections.length);
    document.sections.forEach(({ heading, body }, index) => {
      // The index starts at 0, so the section at index 6 must begin with "7. " and then a
      // character that is not a space. A section inserted without renumbering the ones after it
      // fails here.
      expect(heading).toMatch(new RegExp(`^${index + 1}\\. \\S`));
      // The dot does not match a line break, so this also requires the body to be a single line.
      // Both the Western and the Chinese full stop are accepted at the end.
      expect(body).toMatch(/^\S.*[.。]$/);
      // Two spaces in a row can come from a sentence with a stray space at its edge, and
      // "undefined" from a template string whose value was missing.
      expect(body).not.toMatch(/ {2}|undefined/);
    });
  });
});

test('the documents contain the origin that a release uses', () => {
  // The comparison is exact, so even a trailing slash on one side fails. The terms build a link by
  // appending a path to this address.
  expect(LEGAL_SITE_URL).toBe(PRODUCTION_CANONICAL_ORIGIN);
});

// Only the exact spelling of a supported language counts: "zh-cn" differs from "zh-CN" just in
// case, and "zh-HK" is not mapped to "zh-TW".
test.each(['zh-cn', 'zh-HK', 'fr', undefined])('%s has the English documents', (locale) => {
  expect(normalizeLegalLocale(locale)).toBe('en');
  expect(getLegalDocument(locale, 'risk')).toMatchObject({ locale: 'en', type: 'risk' });
  // The fallback must also hold for the manifest: with an unsupported language, the expected rows
  // are the English ones, so a server's English manifest is approved.
  expect(isApprovedLegalPolicyManifest(locale, expectedLegalPolicyManifest('en'))).toBe(true);
});

test('a consent lists the three documents in order, with the digests of its language', () => {
  // Takes the digests from the documents, so this test shows that the bundle passes them on.
  // Whether they match the text is checked above.
  const digest = (type: 'terms' | 'privacy' | 'risk') =>
    getLegalDocument('zh-TW', type).contentHash;
  // The version is written out here, so it has to be updated together with LEGAL_POLICY_VERSION.
  const entry = { version: '2026-08-12.1', locale: 'zh-TW' };
  expect(getLegalConsentBundle('zh-TW')).toEqual([
    { ...entry, documentType: 'terms', contentHash: digest('terms') },
    { ...entry, documentType: 'privacy', contentHash: digest('privacy') },
    { ...entry, documentType: 'risk', contentHash: digest('risk') },
  ]);
});

describe('the manifest of the server', () => {
  // The rows come in the order of LEGAL_POLICY_DOCUMENT_TYPES, which is what makes this
  // destructuring by position right.
  const [terms, privacy, risk] = expectedLegalPolicyManifest('zh-CN');

  test('approves the documents in any order', () => {
    // The additional id is ignored because only the fields of the expected row are compared.
    const manifest = [{ ...risk, id: 7 }, privacy, terms];
    expect(isApprovedLegalPolicyManifest('zh-CN', manifest)).toBe(true);
  });

  // Each case breaks one condition. The object fails the array check, and four or two rows fail
  // the length check. The duplicate has the right length, but no row matches privacy. The null row
  // must give false instead of throwing. The last three differ in a single kind of value, which
  // strict equality does not forgive, not even the case of a hexadecimal digest.
  test.each<[string, unknown]>([
    ['an object in place of the list', { terms, privacy, risk }],
    ['an additional row', [terms, privacy, risk, risk]],
    ['a missing row', [terms, privacy]],
    ['a duplicate in place of another row', [terms, terms, risk]],
    ['an invalid row', [terms, privacy, null]],
    [
      'another spelling of a digest',
      [terms, privacy, { ...risk, content_sha256: risk?.content_sha256.toUpperCase() }],
    ],
    ['another effective date', [terms, privacy, { ...risk, effective_date: '2026-08-13' }]],
    ['another language', expectedLegalPolicyManifest('en')],
  ])('does not approve them with %s', (_what, manifest) => {
    expect(isApprovedLegalPolicyManifest('zh-CN', manifest)).toBe(false);
  });
});
