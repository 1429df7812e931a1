const MAX_BYTES = 72;

/** The sign-in service refuses such a new password. It counts the bytes in UTF-8. */
export function isPasswordTooLong(password: string): boolean {
  return new TextEncoder().encode(password).length > MAX_BYTES;
}
