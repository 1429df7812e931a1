import { getLegalConsentBundle } from './consentBundle';
import { LEGAL_POLICY_EFFECTIVE_DATE } from './legalPolicy';

/** One of the server's current policies. */
interface LegalPolicyManifestRow {
  document_type: string;
  policy_version: string;
  locale: string;
  content_sha256: string;
  effective_date: string;
}

/** The manifest of a server that approves exactly the documents in this app. */
export function expectedLegalPolicyManifest(locale: unknown): LegalPolicyManifestRow[] {
  return getLegalConsentBundle(locale).map((entry) => ({
    document_type: entry.documentType,
    policy_version: entry.version,
    locale: entry.locale,
    content_sha256: entry.contentHash,
    effective_date: LEGAL_POLICY_EFFECTIVE_DATE,
  }));
}

/**
 * Whether the server's manifest contains each expected row once, in any order, and nothing else.
 */
export function isApprovedLegalPolicyManifest(locale: unknown, manifest: unknown): boolean {
  const expected = expectedLegalPolicyManifest(locale);
  if (!Array.isArray(manifest) || manifest.length !== expected.length) return false;
  return expected.every((row) => manifest.some((given: unknown) => hasFieldsOf(row, given)));
}

function hasFieldsOf(row: LegalPolicyManifestRow, given: unknown): boolean {
  if (typeof given !== 'object' || given === null) return false;
  return Object.entries(row).every(([name, value]) => Reflect.get(given, name) === value);
}
