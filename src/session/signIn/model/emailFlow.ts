import type { Locale } from '@/i18n/locales';
import { buildWebUrl } from '@/runtime/network/webUrls';

import { requestPasswordRecoveryEmail } from '../../recovery/recoveryApi';
import {
  type AuthForm,
  type AuthFormChange,
  countdown,
  emailIdentity,
  type FlowOutcome,
  notice,
  sentPassword,
} from './authForm';
import { callAuthClient } from './callAuthClient';
import { signInWithPassword } from './passwordSignIn';
import { beginRegistrationConsent } from './registrationConsent';
import { registrationNotice } from './signInNotices';

/** Submits the current step. The form must be valid. */
export function handleEmailSubmit(form: AuthForm, locale: Locale): Promise<FlowOutcome> {
  switch (form.emailStep) {
    case 'credentials':
      return signInWithPassword({ email: emailIdentity(form), password: sentPassword(form) });
    case 'register':
      return register(form, locale);
    case 'recovery':
      return requestLink(form);
  }
}

async function register(form: AuthForm, locale: Locale): Promise<AuthFormChange> {
  const email = emailIdentity(form);
  const { documents, nonce } = await beginRegistrationConsent(locale, 'email', email);
  const refusal = await callAuthClient((auth) =>
    auth.signUp({
      email,
      password: sentPassword(form),
      options: {
        emailRedirectTo: buildWebUrl(`/${locale}/auth/callback?type=signup&next=%2F`),
        data: {
          role: form.role,
          preferred_language: locale,
          legal_policy_manifest: documents,
          legal_registration_nonce: nonce,
          pending_registration_welcome: true,
        },
      },
    }),
  );
  const hasSent = !refusal || refusal.reason === 'sent_before';
  if (!hasSent) return { error: registrationNotice(refusal) };
  return {
    emailStep: 'credentials',
    password: '',
    role: null,
    agreements: {},
    success: notice('auth.registrationEmailSent'),
  };
}

async function requestLink(form: AuthForm): Promise<AuthFormChange> {
  const outcome = await requestPasswordRecoveryEmail(emailIdentity(form));
  if (outcome === 'network_error') return { error: notice('auth.recoveryRequestNetwork') };
  return { ...countdown(), success: notice('auth.recoveryEmailSentGeneric') };
}
