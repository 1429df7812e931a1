const COUNTRY_CODES = new Map([
  ['FRANCE', 'FR'],
  ['JAPAN', 'JP'],
  ['CHINA', 'CN'],
  ['CANADA', 'CA'],
  ['UNITED STATES', 'US'],
  ['USA', 'US'],
  ['SWITZERLAND', 'CH'],
  ['HONG KONG', 'HK'],
]);

/**
 * A flag emoji is the country code in regional indicator characters, which have this offset from
 * letters.
 */
const FLAG_LETTERS = 0x1f1e6 - 'A'.charCodeAt(0);

/** Returns the flag for a country's code or English name; undefined for unknown countries. */
export function nationalityFlag(nationality = ''): string | undefined {
  const name = nationality.trim().toUpperCase();
  const code = COUNTRY_CODES.get(name) ?? name;
  if (!/^[A-Z]{2}$/.test(code)) return undefined;
  return String.fromCodePoint(...[...code].map((letter) => letter.charCodeAt(0) + FLAG_LETTERS));
}
