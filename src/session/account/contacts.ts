import { EMAIL_ADDRESS } from '@/domain/plainText';

export type ContactKind = 'email' | 'phone';

/** Where an account can be reached: an e-mail in lower case, or a phone number with its "+". */
export interface AccountDeletionContact {
  kind: ContactKind;
  value: string;
}

/** The address that the backend gives to whoever signed up by phone; nobody reads its mail. */
const SYNTHETIC_EMAIL = /^p\+.*@alpinix\.auth$/;

/** The user's e-mail as it may be shown, or null when there is none of their own. */
export function getPublicFacingAuthEmail(email: string | null | undefined): string | null {
  return email && !SYNTHETIC_EMAIL.test(email) ? email : null;
}

/** A phone number in the form "+819012345678", or null when it is none. */
export function normalizeAccountPhone(value: string | null | undefined): string | null {
  const digits = (value ?? '').replace(/[\s()-]/g, '').replace(/^\+/, '');
  return /^[1-9]\d{6,14}$/.test(digits) ? `+${digits}` : null;
}

/** Where the code for deleting the account goes: to the e-mail, else to the phone. */
export function getAccountDeletionContact(user: {
  email?: string | null | undefined;
  phone?: string | null | undefined;
}): AccountDeletionContact | null {
  const email = getPublicFacingAuthEmail(user.email)?.trim().toLowerCase() ?? '';
  if (EMAIL_ADDRESS.test(email)) return { kind: 'email', value: email };
  const phone = normalizeAccountPhone(user.phone);
  return phone === null ? null : { kind: 'phone', value: phone };
}
