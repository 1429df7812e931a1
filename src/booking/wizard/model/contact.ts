import { digitsOf } from '@/domain/digits';
import { findPhoneCountryCodePrefix } from '@/domain/phoneCountries';
import { EMAIL_ADDRESS } from '@/domain/plainText';

export const DEFAULT_COUNTRY_CODE = '+86';

interface ContactValidation {
  valid: boolean;
  nameValid: boolean;
  phoneValid: boolean;
  emailValid: boolean;
}

export function validateBookingContact(contact: {
  contactName: string;
  contactPhone: string;
  contactEmail: string;
}): ContactValidation {
  const nameValid = contact.contactName.trim() !== '';
  const phoneValid = /^\d{6,15}$/.test(digitsOf(contact.contactPhone));
  const emailValid = EMAIL_ADDRESS.test(contact.contactEmail.trim());
  return { valid: nameValid && phoneValid && emailValid, nameValid, phoneValid, emailValid };
}

/** Only numbers that start with "+" are expected to include a country code. */
export function splitPhoneNumber(phone: string): { countryCode: string; localNumber: string } {
  const text = phone.trim();
  const code = text.startsWith('+') ? findPhoneCountryCodePrefix(text) : undefined;
  return {
    countryCode: code ?? DEFAULT_COUNTRY_CODE,
    localNumber: digitsOf(text.slice(code?.length ?? 0)),
  };
}
