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

/** A flag is written as its country's code in letters of their own. */
const FLAG_LETTERS = 0x1f1e6 - 'A'.charCodeAt(0);

/** The flag of a country given by its code or English name; nothing for one that is not known. */
export function nationalityFlag(nationality = ''): string | undefined {
  const name = nationality.trim().toUpperCase();
  const code = COUNTRY_CODES.get(name) ?? name;
  if (!/^[A-Z]{2}$/.test(code)) return undefined;
  return String.fromCodePoint(...[...code].map((letter) => letter.charCodeAt(0) + FLAG_LETTERS));
}
