import { confirmAccountContactOtp, requestAccountContactOtp } from '@/accountApi/contactChange';
import { type ContactKind, normalizeAccountPhone } from '@/accountApi/contacts';
import type { AccountProfileChanges } from '@/accountApi/profileApi';
import { findPhoneCountryCodePrefix, internationalPhoneNumber } from '@/domain/phoneCountries';
import { EMAIL_ADDRESS } from '@/domain/plainText';
import { ownCallingCode } from '@/i18n/ownCallingCode';
import { ObservableState } from '@/runtime/ObservableState';

import { CODE_LENGTH, codeOf } from '../../common/oneTimeCode';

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
  /** True during the second step, in which the user enters the code. */
  codeSent: boolean;
  /** The earliest time at which another code can be sent. */
  cooldownUntil: number;
  busy?: 'sending' | 'verifying' | undefined;
  /** The key of a text in the account's copy. */
  error?: ReturnType<typeof errorTextOf> | 'invalidEmail' | 'invalidPhone' | undefined;
}

export function enteredContact({ kind, countryCode, entry }: ContactForm): string {
  return kind === 'email'
    ? entry.trim().toLowerCase()
    : internationalPhoneNumber(countryCode, entry);
}

export const hasValidContact = (form: ContactForm) => VALID[form.kind].test(enteredContact(form));

/** The steps of changing an e-mail address or a phone number, from the new value to its code. */
export class ContactVerification {
  readonly state: ObservableState<ContactForm>;

  constructor(kind: ContactKind, currentValue: string | null) {
    const phone = (kind === 'phone' && normalizeAccountPhone(currentValue)) || '';
    const knownCode = findPhoneCountryCodePrefix(phone);
    this.state = new ObservableState<ContactForm>({
      kind,
      countryCode: knownCode ?? ownCallingCode(),
      entry: phone.slice(knownCode?.length),
      code: '',
      codeSent: false,
      cooldownUntil: 0,
    });
  }

  /** Keeps the plus sign of a phone number that is typed or pasted with its country's code. */
  readonly setEntry = (text: string): void => {
    const isPhone = this.state.read().kind === 'phone';
    this.edit({ entry: isPhone ? text.normalize('NFKC').replace(/[^+\d]/g, '') : text });
  };

  readonly setCountryCode = (countryCode: string): void => this.edit({ countryCode });

  readonly setCode = (text: string): void => this.edit({ code: codeOf(text) });

  readonly backToDetails = (): void => this.edit({ codeSent: false, code: '' });

  readonly send = async (): Promise<void> => {
    const form = this.state.read();
    const invalid = INVALID_TEXTS[form.kind];
    if (!hasValidContact(form)) return this.state.change({ error: invalid });
    if (form.busy || Date.now() < form.cooldownUntil) return;
    this.state.change({ busy: 'sending', error: undefined });
    const response = await requestAccountContactOtp(form.kind, enteredContact(form));
    // The service reports every invalid value as INVALID_OTP. No code was sent here, so it must
    // mean the address.
    const outcome: Partial<ContactForm> = response.ok
      ? { codeSent: true, code: '', cooldownUntil: Date.now() + COOLDOWN_MS }
      : { error: response.error === 'INVALID_OTP' ? invalid : errorTextOf(response.error) };
    this.state.change({ busy: undefined, ...outcome });
  };

  /**
   * Resolves to the changes to the profile, or to undefined if the contact could not be changed.
   */
  readonly verify = async (): Promise<AccountProfileChanges | undefined> => {
    const form = this.state.read();
    if (form.busy) return undefined;
    if (form.code.length !== CODE_LENGTH) return void this.state.change({ error: 'invalidCode' });
    this.state.change({ busy: 'verifying', error: undefined });
    const response = await confirmAccountContactOtp(form.kind, enteredContact(form), form.code);
    this.state.change({
      busy: undefined,
      error: response.ok ? undefined : errorTextOf(response.error),
    });
    return response.ok ? (response.data ?? {}) : undefined;
  };

  /** The form cannot change during a request, because a code is only valid for its address. */
  private edit(changes: Partial<ContactForm>): void {
    if (!this.state.read().busy) this.state.change({ ...changes, error: undefined });
  }
}
