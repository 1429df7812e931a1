/*
 * Checks the validation of bank numbers and the search for banks with valid samples and slightly
 * altered ones.
 */
import { isValidCountryIban, isValidRoutingNumber } from './bankNumbers';
import { searchBanks } from './bankSearch';

test.each([
  ['de89 3704 0044 0532 0130 00', 'DE', true],
  ['FR1420041010050500013M02606', 'FR', true],
  ['AT611904300234573201', 'AT', true],
  ['DE88370400440532013000', 'DE', false],
  ['IT60X0542811101000000123456', 'FR', false],
  ['GB82WEST12345698765432', 'GB', false],
])('%s is an IBAN of %s: %s', (value, country, isValid) => {
  expect(isValidCountryIban(value, country)).toBe(isValid);
});

test('a routing number has nine digits and their checksum', () => {
  // The weighted sum of the first is 14 + 1 + 14 + 1 = 30, a multiple of 10; the third gives 31.
  // Nine zeros pass with a sum of 0.
  const numbers = ['021000021', '000000000', '021000022', '02100002'];
  expect(numbers.map(isValidRoutingNumber)).toEqual([true, true, false, false]);
});

test.each([
  [' ·（）', ['104', '004']],
  ['中國銀行', ['104']],
  ['１０４', ['104']],
  ['H.S.B.C', ['004']],
  ['滙豐', []],
])('searching for "%s" finds %j', (query, codes) => {
  // The first query normalizes to an empty text, which every key contains. The second bank has an
  // alias, so its name is not searched and '滙豐' finds nothing.
  const banks = [
    { code: '104', name: '中国银行' },
    { code: '004', name: '滙豐銀行', aliases: ['hsbc'] },
  ];
  expect(searchBanks(banks, query).map(({ code }) => code)).toEqual(codes);
});
