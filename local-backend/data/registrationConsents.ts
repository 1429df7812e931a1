import { records } from '../core/State';

/** The contact (e-mail address or phone number) that each consent nonce was issued for. */
export const registrationConsents = records(() => new Map<string, string>());
