import { getPublicFacingAuthEmail } from '@/domain/accountEmail';
import { EMAIL_ADDRESS } from '@/domain/plainText';

export type ContactKind = 'email' | 'phone';

/** A contact of the account: an e-mail address in lower case, or a phone number with its "+". */
export interface AccountDeletionContact {
  kind: ContactKind;
  value: string;
}

/** Normalizes a phone number to the form "+819012345678"; returns null when it is not valid. */
export function normalizeAccountPhone(value: string | null | undefined): string | null {
  const digits = (value ?? '').replace(/[\s()-]/g, '').replace(/^\+/, '');
  return /^[1-9]\d{6,14}$/.test(digits) ? `+${digits}` : null;
}

/**
 * The contact that receives the code for deleting the account: the e-mail address, else the phone.
 */
export function getAccountDeletionContact(user: {
  email?: string | null | undefined;
  phone?: string | null | undefined;
}): AccountDeletionContact | null {
  const email = getPublicFacingAuthEmail(user.email)?.trim().toLowerCase() ?? '';
  if (EMAIL_ADDRESS.test(email)) return { kind: 'email', value: email };
  const phone = normalizeAccountPhone(user.phone);
  return phone === null ? null : { kind: 'phone', value: phone };
}
