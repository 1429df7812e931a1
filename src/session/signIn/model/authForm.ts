import { digitsOf } from '@/domain/digits';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { internationalPhoneNumber } from '@/domain/phoneCountries';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';
import { ownCallingCode } from '@/i18n/ownCallingCode';

import type { UserRole } from '../../auth/userRole';

export type RegistrationRole = Exclude<UserRole, 'admin'>;

type EmailStep = 'credentials' | 'register' | 'recovery';
export type PhoneStep = 'credentials' | 'register' | 'verify' | 'recovery' | 'recoveryVerify';

export type TextFieldName = 'email' | 'phone' | 'password' | 'code';
export type FieldErrors = {
  readonly [Field in TextFieldName | 'role']?: MessageKey | undefined;
};

/**
 * A message that is translated when it renders, because the language may change in the meantime.
 */
export type SignInNotice = (t: Translate) => string;

/** The state of the sign-in screen. Texts are stored as typed. */
export interface AuthForm {
  readonly flow: 'email' | 'phone';
  readonly emailStep: EmailStep;
  readonly phoneStep: PhoneStep;
  readonly email: string;
  readonly countryCode: string;
  readonly phone: string;
  /** Shared by the e-mail and the phone flow. */
  readonly password: string;
  readonly passwordVisible: boolean;
  readonly code: string;
  readonly role: RegistrationRole | null;
  /** When the user accepted each document, in ISO 8601. */
  readonly agreements: Readonly<Partial<Record<LegalDocumentType, string>>>;
  readonly fieldErrors: FieldErrors;
  readonly error: SignInNotice | null;
  readonly success: SignInNotice | null;
  /**
   * The earliest time to send another code or link, in either flow; in milliseconds, 0 for no
   * limit.
   */
  readonly nextSendAt: number;
}

export type AuthFormChange = Partial<AuthForm>;

/** The change to the form after a call, or "signed_in" when the call signed the user in. */
export type FlowOutcome = AuthFormChange | 'signed_in';

export const emptyForm = (): AuthForm => ({
  flow: 'email',
  emailStep: 'credentials',
  phoneStep: 'credentials',
  email: '',
  countryCode: ownCallingCode(),
  phone: '',
  password: '',
  passwordVisible: false,
  code: '',
  role: null,
  agreements: {},
  fieldErrors: {},
  error: null,
  success: null,
  nextSendAt: 0,
});

export function notice(key: MessageKey): SignInNotice {
  return (t) => t(key);
}

// The typed texts, normalized for sending.
export const emailIdentity = ({ email }: AuthForm) => email.trim().toLowerCase();
export const phoneIdentity = ({ countryCode, phone }: AuthForm) =>
  internationalPhoneNumber(`+${digitsOf(countryCode).replace(/^0+/, '')}`, phone);
export const sentPassword = ({ password }: AuthForm) => password.trim();
export const codeDigits = ({ code }: AuthForm) => digitsOf(code);

const SEND_AGAIN_SECONDS = 60;

/** Blocks sending another code or link for a while. */
export function countdown(seconds = SEND_AGAIN_SECONDS): AuthFormChange {
  return { nextSendAt: Date.now() + Math.max(1, Math.ceil(seconds)) * 1000 };
}

export const isCountingDown = ({ nextSendAt }: AuthForm) => nextSendAt > Date.now();
