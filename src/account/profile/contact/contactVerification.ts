import { digitsOf } from '@/domain/digits';
import { findPhoneCountryCodePrefix, internationalPhoneNumber } from '@/domain/phoneCountries';
import { EMAIL_ADDRESS } from '@/domain/plainText';
import { type HeldState, heldState } from '@/runtime/heldState';
import {
  type AccountProfileChanges,
  confirmAccountContactOtp,
  type ContactKind,
  normalizeAccountPhone,
  requestAccountContactOtp,
} from '@/session/accountService';

import { CODE_LENGTH, codeOf } from '../../kit/oneTimeCode';

const DEFAULT_COUNTRY_CODE = '+86';
const COOLDOWN_MS = 60_000;

const VALID = { email: EMAIL_ADDRESS, phone: /^\+[1-9]\d{7,14}$/ };

const INVALID_TEXTS = { email: 'invalidEmail', phone: 'invalidPhone' } as const;

const ERROR_TEXTS = {
  CONTACT_IN_USE: 'contactInUse',
  CONTACT_SAME: 'contactSame',
  RATE_LIMITED: 'rateLimited',
  INVALID_OTP: 'invalidCode',
} as const;

const errorTextOf = (error: string) =>
  Object.entries(ERROR_TEXTS).find(([code]) => code === error)?.[1] ?? 'contactUpdateFailed';

export interface ContactForm {
  kind: ContactKind;
  countryCode: string;
  entry: string;
  code: string;
  /** The second step shows. */
  codeSent: boolean;
  /** No further code is sent before this time. */
  cooldownUntil: number;
  busy?: 'sending' | 'verifying' | undefined;
  /** Names a text of the account's copy. */
  error?: ReturnType<typeof errorTextOf> | 'invalidEmail' | 'invalidPhone' | undefined;
}

export function destinationOf({ kind, countryCode, entry }: ContactForm): string {
  return kind === 'email'
    ? entry.trim().toLowerCase()
    : internationalPhoneNumber(countryCode, entry);
}

export const hasValidDestination = (form: ContactForm) =>
  VALID[form.kind].test(destinationOf(form));

/** One change of an e-mail address or a phone number, from the new value to its code. */
export class ContactVerification {
  readonly state: HeldState<ContactForm>;

  constructor(kind: ContactKind, currentValue: string | null) {
    const phone = (kind === 'phone' && normalizeAccountPhone(currentValue)) || '';
    const countryCode = findPhoneCountryCodePrefix(phone) ?? DEFAULT_COUNTRY_CODE;
    const entry = phone.slice(countryCode.length);
    this.state = heldState<ContactForm>({
      kind,
      countryCode,
      entry,
      code: '',
      codeSent: false,
      cooldownUntil: 0,
    });
  }

  setEntry = (text: string): void =>
    this.edit({ entry: this.state.read().kind === 'phone' ? digitsOf(text) : text });

  setCountryCode = (countryCode: string): void => this.edit({ countryCode });

  setCode = (text: string): void => this.edit({ code: codeOf(text) });

  backToDetails = (): void => this.edit({ codeSent: false, code: '' });

  send = async (): Promise<void> => {
    const form = this.state.read();
    const invalid = INVALID_TEXTS[form.kind];
    if (!hasValidDestination(form)) return this.state.change({ error: invalid });
    if (form.busy || Date.now() < form.cooldownUntil) return;
    this.state.change({ busy: 'sending', error: undefined });
    const answer = await requestAccountContactOtp(form.kind, destinationOf(form));
    // Whatever the service calls invalid comes as INVALID_OTP; here that cannot be a code.
    const outcome: Partial<ContactForm> = answer.ok
      ? { codeSent: true, code: '', cooldownUntil: Date.now() + COOLDOWN_MS }
      : { error: answer.error === 'INVALID_OTP' ? invalid : errorTextOf(answer.error) };
    this.state.change({ busy: undefined, ...outcome });
  };

  /** Gives what has changed in the profile; nothing when the contact stays as it was. */
  verify = async (): Promise<AccountProfileChanges | undefined> => {
    const form = this.state.read();
    if (form.busy) return undefined;
    if (form.code.length !== CODE_LENGTH) return void this.state.change({ error: 'invalidCode' });
    this.state.change({ busy: 'verifying', error: undefined });
    const answer = await confirmAccountContactOtp(form.kind, destinationOf(form), form.code);
    this.state.change({
      busy: undefined,
      error: answer.ok ? undefined : errorTextOf(answer.error),
    });
    return answer.ok ? (answer.data ?? {}) : undefined;
  };

  /** Nothing changes under a request: a code belongs to the destination that it was sent to. */
  private edit(changes: Partial<ContactForm>): void {
    if (!this.state.read().busy) this.state.change({ ...changes, error: undefined });
  }
}
