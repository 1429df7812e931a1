import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import { type Notice, notice } from './authForm';
import type { SignInRefusal } from './signInService';

/** What to say of every call that failed for one of these reasons. */
const TEXTS: Record<Exclude<SignInRefusal['reason'], 'refused'>, MessageKey> = {
  unreachable: 'auth.recoveryRequestNetwork',
  server_trouble: 'auth.authErrorGeneric',
  too_often: 'auth.recoveryRateLimited',
  not_confirmed: 'auth.emailNotConfirmedDesc',
};

export function signInNotice({ reason }: SignInRefusal): Notice {
  return notice(reason === 'refused' ? 'auth.loginError' : TEXTS[reason]);
}

/** Only the service can say what it has against a registration. */
export function registrationNotice({ reason, message }: SignInRefusal): Notice {
  if (reason !== 'refused') return notice(TEXTS[reason]);
  return message ? () => message : notice('auth.authErrorGeneric');
}
