import { isPasswordTooLong } from '@/domain/passwordLength';

const PASSWORD_RECOVERY_MIN_LENGTH = 6;
/** More than the limit, so that a password that is pasted into the field is not cut off silently. */
export const PASSWORD_RECOVERY_MAX_LENGTH = 128;

export type NewPasswordFault = 'required' | 'weak' | 'tooLong' | 'mismatch';

export function validateNewPassword(
  password: string,
  confirmation: string,
): NewPasswordFault | undefined {
  if (!password || !confirmation) return 'required';
  if (password.length < PASSWORD_RECOVERY_MIN_LENGTH) return 'weak';
  if (isPasswordTooLong(password)) return 'tooLong';
  return password === confirmation ? undefined : 'mismatch';
}
