/*
 * Starts from one recognised row and changes single fields of it, so that each null result has
 * exactly one cause.
 */
import { normalizePublicCertificationProjection } from './publicCertifications';

/**
 * "Level 4" with the key level_3 is a listed combination, and the spaces around the body's name
 * have to be trimmed before it matches.
 */
const row = {
  org: ' BASI ',
  level: 'Level 4',
  country: 'UK',
  flag: '🇬🇧',
  level_key: 'level_3',
  sport: 'ski',
  matched: true,
};

test('returns a recognised certification with a key from its position', () => {
  expect(normalizePublicCertificationProjection(row, 1)).toEqual({
    displayKey: 'cert-display-2',
    org: 'BASI',
    level: 'Level 4',
    country: 'UK',
    flag: '🇬🇧',
    levelKey: 'level_3',
    sport: 'ski',
    matched: true,
  });
});

test.each([
  { country: 'United Kingdom' },
  { level: 'Level IV' },
  { level_key: 'level_2' },
  { sport: 'snowboarding' },
  { matched: 'true' },
  { flag: '🇬' },
  { flag: '🇬🇧🇬🇧' },
  { org: null },
])('returns null with %j', (change) => {
  expect(normalizePublicCertificationProjection({ ...row, ...change }, 0)).toBeNull();
});
