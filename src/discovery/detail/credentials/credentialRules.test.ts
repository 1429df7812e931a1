/*
 * Checks the grouping, the titles and the merging of picture addresses. The certifications for
 * grouping and merging pass through `readCredentials`, so the tests also depend on the order and
 * the groups that it produces.
 */
import { readCredentials } from '../../records/coachCertifications';
import { certificationTitle, credentialGroups, withCertificateImages } from './credentialRules';

/**
 * Without a sport, the certification belongs in the group for other certifications.
 */
const certificate = (displayKey: string, sport?: string) => ({ displayKey, display: { sport } });
/**
 * Joins the keys in order, so one string checks both the members and their order.
 */
const keys = (certifications: { displayKey: string }[]) =>
  certifications.map(({ displayKey }) => displayKey).join(' ');

test('lists the first six certifications by sport', () => {
  const { certifications, certificationGroups } = readCredentials([
    ...['a', 'b', 'c', 'd'].map((key) => certificate(key, 'snowboard')),
    certificate('e'),
    certificate('f', 'ski'),
    certificate('g', 'snowboard'),
  ]);
  // Seven go in and six are listed. The one left out is `e`, which has no sport, although `g`
  // comes after it in the input.
  const groups = credentialGroups({ certifications, certificationGroups });
  expect(groups.map((group) => [group.title, keys(group.certifications)])).toEqual([
    ['search.detailCertGroupSki', 'f'],
    ['search.detailCertGroupSnowboard', 'a b c d g'],
  ]);

  // Below the limit, a certification without a sport is listed too, after the skiing one.
  const mixed = readCredentials([certificate('a'), certificate('b', 'ski')]);
  expect(credentialGroups(mixed).map((group) => keys(group.certifications))).toEqual(['b', 'a']);
});

test('names a certification by its level, even with incomplete data', () => {
  // Without a `levelKey` the level stands in for the short form and so appears twice; empty parts
  // leave no extra spaces.
  const known = { org: 'CASI', level: 'Level 2' };
  expect(certificationTitle({ ...known, levelKey: 'level_2' })).toBe('L2 CASI Level 2');
  expect(certificationTitle(known)).toBe('Level 2 CASI Level 2');
  expect(certificationTitle({ org: '', level: '', levelKey: 'level_3' })).toBe('L3');
});

test('adds pictures to the certifications that they belong to', () => {
  const { certifications } = readCredentials([certificate('a'), certificate('b')]);
  const [a, b] = withCertificateImages(certifications, new Map([['b', 'https://a.example/b']]));
  // `toBe` checks identity: a certification without an address must stay the same object, not
  // become an equal copy.
  expect(a).toBe(certifications[0]);
  expect(b).toMatchObject({ fileUrl: 'https://a.example/b', imageLoadable: true });
});
