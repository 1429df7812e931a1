import { getLegalConsentBundle, type LegalConsentEntry } from '@/domain/legal/consentBundle';
import type { Locale } from '@/i18n/locales';
import { getSupabase } from '@/runtime/backend/supabaseClient';

interface RegistrationConsent {
  documents: LegalConsentEntry[];
  /** Proves to the registration endpoint that the backend has recorded the consent. */
  nonce: string;
}

/** Rejects unless the backend accepts a consent to the documents bundled with this app. */
export async function beginRegistrationConsent(
  locale: Locale,
  provider: 'email' | 'phone',
  flowBinding: string,
): Promise<RegistrationConsent> {
  const documents = getLegalConsentBundle(locale);
  const { data, error } = await getSupabase().rpc('release015_begin_registration_consent', {
    p_documents: documents,
    p_locale: locale,
    p_provider: provider,
    p_flow_type: `mobile_${provider}`,
    p_flow_binding: flowBinding,
  });
  if (error || typeof data !== 'string') throw new Error('LEGAL_CURRENT_CONSENTS_REQUIRED');
  return { documents, nonce: data };
}
