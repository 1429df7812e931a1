import { digitsOf } from './digits';

/** The countries whose bank accounts are identified by an IBAN, with its length. */
export const IBAN_LENGTHS: ReadonlyMap<string, number> = new Map([
  ['AT', 20],
  ['DE', 22],
  ['FR', 27],
  ['IT', 27],
]);

export const withoutSpaces = (text: string) => text.replace(/\s/g, '');

export const swiftOf = (text: string) => text.toUpperCase().replace(/[^A-Z0-9]/g, '');

/** Checks the length, the country and the MOD 97-10 check digits of ISO 13616. */
export function isValidCountryIban(value: string, countryCode: string): boolean {
  const iban = withoutSpaces(value).toUpperCase();
  if (iban.length !== IBAN_LENGTHS.get(countryCode)) return false;
  if (!iban.startsWith(countryCode) || !/^[A-Z]{2}\d{2}[A-Z0-9]+$/.test(iban)) return false;
  const digits = [...iban.slice(4), ...iban.slice(0, 4)]
    .map((character) => parseInt(character, 36))
    .join('');
  return [...digits].reduce((remainder, digit) => (remainder * 10 + Number(digit)) % 97, 0) === 1;
}

const ROUTING_WEIGHTS = [3, 7, 1, 3, 7, 1, 3, 7, 1];

/** Checks the nine digits of a US bank's routing number and their checksum. */
export function isValidRoutingNumber(text: string): boolean {
  const digits = digitsOf(text);
  if (digits.length !== ROUTING_WEIGHTS.length) return false;
  const sum = ROUTING_WEIGHTS.reduce((total, weight, at) => total + weight * Number(digits[at]), 0);
  return sum % 10 === 0;
}
