import { getLegalConsentBundle, type LegalConsentEntry } from '@/domain/legal/consentBundle';
import type { Locale } from '@/i18n/locales';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { withDeadline } from '@/runtime/deadline';

const REFUSED = 'LEGAL_CURRENT_CONSENTS_REQUIRED';
const DEADLINE_MS = 15_000;

interface RegistrationConsent {
  documents: LegalConsentEntry[];
  /** Proves to the registration that the backend took note of the consent. */
  nonce: string;
}

/** Fails unless the backend accepts a consent to the documents that this app carries. */
export async function beginRegistrationConsent(
  locale: Locale,
  provider: 'email' | 'phone',
  flowBinding: string,
): Promise<RegistrationConsent> {
  const documents = getLegalConsentBundle(locale);
  const call = getSupabase().rpc('release015_begin_registration_consent', {
    p_documents: documents,
    p_locale: locale,
    p_provider: provider,
    p_flow_type: `mobile_${provider}`,
    p_flow_binding: flowBinding,
  });
  const { data, error } = await withDeadline(Promise.resolve(call), DEADLINE_MS, REFUSED);
  if (error || typeof data !== 'string') throw new Error(REFUSED);
  return { documents, nonce: data };
}
