/*
 * Checks the contact fields of a booking, and splits a phone number from the profile into the
 * country code and local number that the wizard edits separately.
 */
import { digitsOf } from '@/domain/digits';
import { findPhoneCountryCodePrefix } from '@/domain/phoneCountries';
import { EMAIL_ADDRESS } from '@/domain/plainText';
import { ownCallingCode } from '@/i18n/ownCallingCode';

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
  // Only the digits count towards the length, from 6 to 15, without the separately held country
  // code.
  const phoneValid = /^\d{6,15}$/.test(digitsOf(contact.contactPhone));
  const emailValid = EMAIL_ADDRESS.test(contact.contactEmail.trim());
  return { valid: nameValid && phoneValid && emailValid, nameValid, phoneValid, emailValid };
}

/**
 * Only numbers that start with "+" are expected to include a country code. They keep it if it is
 * unknown.
 */
export function splitPhoneNumber(phone: string): { countryCode: string; localNumber: string } {
  const text = phone.trim();
  const code = text.startsWith('+') ? findPhoneCountryCodePrefix(text) : undefined;
  // The code includes its "+", so its length is what to cut off: "+44 20 7946" with code "+44"
  // leaves "207946".
  return code
    ? { countryCode: code, localNumber: digitsOf(text.slice(code.length)) }
    : { countryCode: ownCallingCode(), localNumber: text };
}
