/*
 * Applies the rules for a new password before its hash replaces the one on the account. A change
 * runs the length check first and then compares with the current hash, so a refusal at either step
 * leaves the account as it was.
 */
import { isPasswordTooLong } from '../../src/domain/passwordLength';
import { hashPassword, isPassword } from '../core/passwords';
import type { Account } from '../data/accounts';
import { signInRefusal } from './signInResponses';

const MIN_PASSWORD = 6;

export function checkPasswordLength(password: string): void {
  if (isPasswordTooLong(password)) {
    throw signInRefusal(400, 'validation_failed', 'Password cannot be longer than 72 characters');
  }
  // Six characters pass; five go on to the refusal below.
  if (password.length >= MIN_PASSWORD) return;
  const message = `Password should be at least ${MIN_PASSWORD} characters.`;
  throw signInRefusal(422, 'weak_password', message, { weak_password: { reasons: ['length'] } });
}

export function changePassword(account: Account, password: string): void {
  checkPasswordLength(password);
  if (isPassword(password, account.passwordHash)) {
    const message = 'New password should be different from the old password.';
    throw signInRefusal(422, 'same_password', message);
  }
  account.passwordHash = hashPassword(password);
}
