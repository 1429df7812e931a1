import type { Locale } from '@/i18n/locales';
import { buildWebUrl } from '@/runtime/network/webApiClient';

import { requestPasswordRecoveryEmail } from '../recovery/recoveryService';
import {
  type AuthForm,
  type AuthFormChange,
  countdown,
  emailIdentity,
  notice,
  sentPassword,
} from './authForm';
import { beginRegistrationConsent } from './registrationConsent';
import { registrationNotice, signInNotice } from './signInNotices';
import { askSignInService } from './signInService';

/** What becomes of the form, or that somebody is signed in now. */
export type FlowOutcome = AuthFormChange | 'signed_in';

/** Sends what the current step asks for; the form has been found valid. */
export function submitEmail(form: AuthForm, locale: Locale): Promise<FlowOutcome> {
  switch (form.emailStep) {
    case 'credentials':
      return signIn({ email: emailIdentity(form), password: sentPassword(form) });
    case 'register':
      return register(form, locale);
    case 'recovery':
      return requestLink(form);
  }
}

export async function signIn(
  credentials: ({ email: string } | { phone: string }) & { password: string },
): Promise<FlowOutcome> {
  const refusal = await askSignInService((auth) => auth.signInWithPassword(credentials));
  return refusal ? { error: signInNotice(refusal) } : 'signed_in';
}

async function register(form: AuthForm, locale: Locale): Promise<AuthFormChange> {
  const email = emailIdentity(form);
  const { documents, nonce } = await beginRegistrationConsent(locale, 'email', email);
  const refusal = await askSignInService((auth) =>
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
  if (refusal) return { error: registrationNotice(refusal) };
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
