/*
 * Checks that `formatInstantInZone` puts the short time zone name last in each tested language and
 * returns undefined for an invalid time.
 */
import { DAY_AND_TIME, formatInstantInZone } from './formatters';

/**
 * A fixed zone keeps the result independent of the machine that runs the test.
 */
const options = { ...DAY_AND_TIME, timeZone: 'Asia/Tokyo' };

// 01:34 in UTC is 10:34 in Tokyo, nine hours ahead. The optional group accepts the AM or PM of a
// 12-hour clock, and `$` fails the test if anything follows the zone.
test.each(['en', 'zh-CN', 'zh-TW'])('in %s, the time zone follows the time', (language) => {
  expect(formatInstantInZone('2027-01-10T01:34:00Z', language, options)).toMatch(
    /10:34(\s[AP]M)? GMT\+9$/,
  );
});

// `formatInstant` gives undefined first, so the zone is not looked up; `formatToParts` would throw
// for an invalid date.
test('an invalid time is not formatted', () => {
  expect(formatInstantInZone('soon', 'en', options)).toBeUndefined();
});
