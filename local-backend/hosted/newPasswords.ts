import { hashPassword, isPassword } from '../core/passwords';
import type { Account } from '../data/accounts';
import { signInRefusal } from './signInResponses';

const MIN_PASSWORD = 6;

export function checkPasswordLength(password: string): void {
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
