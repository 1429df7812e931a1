import { records } from '../core/state';

/** To whom each consent nonce was given: the e-mail or phone number that is to be registered. */
export const registrationConsents = records(() => new Map<string, string>());
