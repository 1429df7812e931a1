import { LEGAL_POLICY_DOCUMENT_TYPES } from '@/domain/legal/legalPolicy';
import { isPasswordTooLong } from '@/domain/passwordLength';
import { EMAIL_ADDRESS } from '@/domain/plainText';

import {
  type AuthForm,
  type AuthFormChange,
  codeDigits,
  emailIdentity,
  type FieldErrors,
  notice,
  sentPassword,
} from './authForm';

const MIN_PASSWORD = 6;
const CODE_LENGTH = 6;

/** Returns the errors to show instead of submitting the step, or undefined when it is valid. */
export function findFormErrors(form: AuthForm): AuthFormChange | undefined {
  const fieldErrors = findFieldErrors(form);
  if (Object.keys(fieldErrors).length > 0) return { fieldErrors };
  return isRegistering(form) ? findMissingChoice(form) : undefined;
}

function isRegistering({ flow, emailStep, phoneStep }: AuthForm): boolean {
  return (flow === 'email' ? emailStep : phoneStep) === 'register';
}

function findFieldErrors(form: AuthForm): FieldErrors {
  if (form.flow === 'email') {
    return form.emailStep === 'recovery' ? emailErrors(form) : validateEmailPassword(form);
  }
  switch (form.phoneStep) {
    case 'credentials':
    case 'register':
      return validatePhonePassword(form);
    case 'recovery':
      return phoneErrors(form);
    case 'verify':
    case 'recoveryVerify':
      return { ...phoneErrors(form), ...codeErrors(form) };
  }
}

function validateEmailPassword(form: AuthForm): FieldErrors {
  return { ...emailErrors(form), ...passwordErrors(form) };
}

function validatePhonePassword(form: AuthForm): FieldErrors {
  return { ...phoneErrors(form), ...passwordErrors(form) };
}

function emailErrors(form: AuthForm): FieldErrors {
  const email = emailIdentity(form);
  if (!email) return { email: 'auth.emailRequired' };
  return EMAIL_ADDRESS.test(email) ? {} : { email: 'auth.emailInvalid' };
}

function phoneErrors({ phone }: AuthForm): FieldErrors {
  return phone.trim() ? {} : { phone: 'auth.phoneRequired' };
}

function passwordErrors(form: AuthForm): FieldErrors {
  const password = sentPassword(form);
  if (!password) return { password: 'auth.passwordRequired' };
  if (password.length < MIN_PASSWORD) return { password: 'auth.passwordMinLength' };
  return isRegistering(form) && isPasswordTooLong(password)
    ? { password: 'auth.passwordTooLong' }
    : {};
}

function codeErrors(form: AuthForm): FieldErrors {
  return codeDigits(form).length < CODE_LENGTH ? { code: 'auth.codeRequired' } : {};
}

function findMissingChoice({ role, agreements }: AuthForm): AuthFormChange | undefined {
  if (!role) return { fieldErrors: { role: 'auth.roleRequired' } };
  const agreed = LEGAL_POLICY_DOCUMENT_TYPES.every((type) => agreements[type]);
  return agreed ? undefined : { error: notice('auth.agreementsRequired') };
}
