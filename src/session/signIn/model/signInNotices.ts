import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import { type SignInNotice, notice } from './authForm';
import type { SignInRefusal } from './callAuthClient';

/** Messages for failures whose meaning is the same for every call. */
const TEXTS: Record<Exclude<SignInRefusal['reason'], 'refused'>, MessageKey> = {
  unreachable: 'auth.recoveryRequestNetwork',
  server_trouble: 'auth.authErrorGeneric',
  sent_before: 'auth.recoveryRateLimited',
  too_often: 'auth.recoveryRateLimited',
  not_confirmed: 'auth.emailNotConfirmedDesc',
};

export function signInNotice({ reason }: SignInRefusal): SignInNotice {
  return notice(reason === 'refused' ? 'auth.loginError' : TEXTS[reason]);
}

/** When a registration is refused, only the auth service's own message explains why. */
export function registrationNotice({ reason, message }: SignInRefusal): SignInNotice {
  if (reason !== 'refused') return notice(TEXTS[reason]);
  return message ? () => message : notice('auth.authErrorGeneric');
}
