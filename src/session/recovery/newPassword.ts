const PASSWORD_RECOVERY_MIN_LENGTH = 6;
export const PASSWORD_RECOVERY_MAX_LENGTH = 128;

export type NewPasswordFault = 'required' | 'weak' | 'mismatch';

export function validateNewPassword(
  password: string,
  confirmation: string,
): NewPasswordFault | undefined {
  if (!password || !confirmation) return 'required';
  const { length } = password;
  if (length < PASSWORD_RECOVERY_MIN_LENGTH || length > PASSWORD_RECOVERY_MAX_LENGTH) return 'weak';
  return password === confirmation ? undefined : 'mismatch';
}
