/*
 * Guards the rules that the table of calling codes has to keep, then checks the lookups and the
 * conversion of typed numbers that depend on them. The lookup takes the first row that fits, so
 * its result is independent of the row order only while the prefix test passes.
 */
import {
  findPhoneCountryCodePrefix,
  internationalPhoneNumber,
  PHONE_COUNTRY_OPTIONS,
  phoneCountryLabel,
} from './phoneCountries';

test('the table is sorted by code, without duplicate codes or flags', () => {
  const codes = PHONE_COUNTRY_OPTIONS.map(({ code }) => code);
  // Adding or removing a row means changing this count too.
  expect(codes).toHaveLength(111);
  // Number("+81") is 81, so the order is numeric: "+7" comes before "+20", which a plain text sort
  // would reverse.
  expect(codes).toEqual([...new Set(codes)].sort((a, b) => Number(a) - Number(b)));
  expect(new Set(PHONE_COUNTRY_OPTIONS.map(({ flagCode }) => flagCode)).size).toBe(codes.length);
});

test('no code is a prefix of another, so that a number matches only one', () => {
  const codes = PHONE_COUNTRY_OPTIONS.map(({ code }) => code);
  expect(
    codes.filter((code) => codes.some((other) => other !== code && code.startsWith(other))),
  ).toEqual([]);
});

test.each([
  ['+86000', '+86'],
  ['852 0000', '+852'],
  ['+44 0000', '+44'],
  [' 81-90 ', '+81'],
  [81900000, '+81'],
  // After a plus sign the text is used unchanged.
  ['+ 86', undefined],
  ['+999', undefined],
  ['', undefined],
  [null, undefined],
])('the calling code of %j is %j', (phone, code) => {
  expect(findPhoneCountryCodePrefix(phone)).toBe(code);
});

// The first code applies only to numbers typed without their own: in "+86", "0081 90…" still
// becomes a "+81" number.
test.each([
  ['+886', '0912-345 678', '+886912345678'],
  ['+81', '90 1234 5678', '+819012345678'],
  ['+39', '06 1234 5678', '+390612345678'],
  ['+86', ' +81 90-1234-5678', '+819012345678'],
  ['+86', '0081 90 1234 5678', '+819012345678'],
  ['+86', '+44 (0)7911 123456', '+447911123456'],
  ['+86', '（＋４４）０７９１１ １２３４５６', '+447911123456'],
  ['+86', '+39 06 1234 5678', '+390612345678'],
  ['+86', '+966 50 123 4567', '+966501234567'],
  ['+81', '０９０ー１２３４ー５６７８', '+819012345678'],
  ['+1', '1 (650) 555-1234', '+16505551234'],
  ['+7', '8 912 345-67-89', '+79123456789'],
  ['+7', '812 345-67-89', '+78123456789'],
  ['+36', '06 20 123 4567', '+36201234567'],
])('in %s, %s is the number %s', (callingCode, typed, number) => {
  expect(internationalPhoneNumber(callingCode, typed)).toBe(number);
});

// The case of the tag has no effect, and languages without names of their own get the English one.
test.each([
  ['zh-CN', '中国香港'],
  ['zh', '中国香港'],
  ['zh-TW', '中國香港'],
  ['zh-Hk', '中國香港'],
  ['en', 'Hong Kong'],
  ['ja', 'Hong Kong'],
])('names a country in %s', (locale, label) => {
  const hongKong = PHONE_COUNTRY_OPTIONS.find(({ flagCode }) => flagCode === 'hk');
  expect(hongKong && phoneCountryLabel(hongKong, locale)).toBe(label);
});
